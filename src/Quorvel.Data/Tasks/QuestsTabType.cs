namespace Quorvel.Data;

/// <summary>The tabs of the quest screen. Each is unlocked by its own number of trophies.</summary>
public enum QuestsTabType
{
    Career = 0,
    Daily = 1,
    Seasonal = 2,
}
