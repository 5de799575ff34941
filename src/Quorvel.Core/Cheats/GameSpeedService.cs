namespace Quorvel.Core;

/// <summary>Speeds up or stops the game's clock. Animations keep their speed.</summary>
public sealed class GameSpeedService(IDateTimeProvider dateTimeProvider)
{
    /// <summary>Survives a reload, although the reload resets the clock itself to normal speed.</summary>
    public static int GameSpeed { get; set; } = 1;

    /// <summary>Returns the device time of the change.</summary>
    public DateTime UpdateGameSpeed(int speed)
    {
        GameSpeed = Math.Max(0, speed);
        return dateTimeProvider.SetTimeBoostFactor(GameSpeed);
    }
}
