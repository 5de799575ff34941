namespace Quorvel.Ticks;

public enum TriggerType
{
    OncePerFrame = 0,
    OncePerSecond = 1,
    OncePer200Ms = 2,
}

/// <summary>Calls those who are no components, as often as they wish.</summary>
public interface ITickProvider
{
    /// <summary>A second subscription of the same callback at the same rate is ignored.</summary>
    /// <param name="action">Receives the seconds since its previous call.</param>
    void Subscribe(Action<float> action, TriggerType type);

    /// <summary>Within a tick it takes effect at its end: who leaves another one out this way has him called once more.</summary>
    void Unsubscribe(Action<float> action, TriggerType type);
}
