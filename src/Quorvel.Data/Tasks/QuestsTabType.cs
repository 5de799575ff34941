namespace Quorvel.Data;

/// <summary>The tabs of the quest screen; each unlocks with trophies of its own.</summary>
public enum QuestsTabType
{
    Career = 0,
    Daily = 1,
    Seasonal = 2,
}
