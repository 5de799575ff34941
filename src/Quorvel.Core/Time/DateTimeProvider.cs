namespace Quorvel.Core;

public sealed class DateTimeProvider : IDateTimeProvider
{
    /// <summary>Used as the boost's start time while no boost is active.</summary>
    public static readonly DateTime UtcNull = new(0, DateTimeKind.Utc);

    readonly IDateTimeWrapper dateTimeWrapper;
    DateTime boostStartTime;

    public DateTimeProvider(IDateTimeWrapper dateTimeWrapper)
    {
        this.dateTimeWrapper = dateTimeWrapper;
        Reset();
    }

    public TimeSpan ClientServerDelta { get; private set; }
    public int BoostFactor { get; private set; }

    public DateTime UtcNowWithoutBoost => dateTimeWrapper.UtcNow - ClientServerDelta;

    public DateTime UtcNow
    {
        get
        {
            var now = UtcNowWithoutBoost;
            return boostStartTime == UtcNull ? now : now.AddTicks((now - boostStartTime).Ticks * (BoostFactor - 1));
        }
    }

    public TimeSpan GetTimeUntil(DateTime endTime) => endTime - UtcNow;

    public void SetCurrentServerTime(DateTime serverTime) => Rebase(dateTimeWrapper.UtcNow, serverTime);

    public DateTime SetTimeBoostFactor(int factor)
    {
        // Moves the time gained so far into the offset, so that the clock doesn't jump when the factor changes.
        var deviceTime = dateTimeWrapper.UtcNow;
        Rebase(deviceTime, UtcNow);
        BoostFactor = factor;
        return deviceTime;
    }

    public void Reset()
    {
        BoostFactor = 1;
        ClientServerDelta = TimeSpan.Zero;
        boostStartTime = UtcNull;
    }

    void Rebase(DateTime deviceTime, DateTime gameTime)
    {
        ClientServerDelta = deviceTime - gameTime;
        boostStartTime = UtcNowWithoutBoost;
    }
}
