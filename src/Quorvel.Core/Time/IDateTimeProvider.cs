namespace Quorvel.Core;

/// <summary>The game's time: the device's clock, corrected by the server and sped up by the debug tools. Every timer reads it.</summary>
public interface IDateTimeProvider
{
    DateTime UtcNow { get; }

    /// <summary>Device time minus game time: add it to a game time to get the moment on the device.</summary>
    TimeSpan ClientServerDelta { get; }

    /// <summary>Negative once the time has passed.</summary>
    TimeSpan GetTimeUntil(DateTime endTime);

    /// <summary>Game seconds per real second.</summary>
    int BoostFactor { get; }

    void SetCurrentServerTime(DateTime serverTime);

    /// <summary>Returns the device time of the change.</summary>
    DateTime SetTimeBoostFactor(int factor);

    void Reset();
}

/// <summary>The device's clock.</summary>
public interface IDateTimeWrapper
{
    DateTime UtcNow { get; }
}
