namespace Quorvel.Ticks;

public enum TriggerType
{
    OncePerFrame = 0,
    OncePerSecond = 1,
    OncePer200Ms = 2,
}

/// <summary>Calls subscribers at a chosen rate, for classes that aren't components.</summary>
public interface ITickProvider
{
    /// <summary>A second subscription of the same callback at the same rate is ignored.</summary>
    /// <param name="action">Receives the seconds since its previous call.</param>
    void Subscribe(Action<float> action, TriggerType type);

    /// <summary>Takes effect at the end of the current tick, so a callback that another one unsubscribes may be called once more.</summary>
    void Unsubscribe(Action<float> action, TriggerType type);
}
