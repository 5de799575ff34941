namespace Quorvel.Core;

/// <summary>Makes the game's time run faster or stand still. The speed of the pictures stays as it is.</summary>
public sealed class GameSpeedService(IDateTimeProvider dateTimeProvider)
{
    /// <summary>Belongs to the process: it outlives a reload, which sets the clock itself back to normal.</summary>
    public static int GameSpeed { get; set; } = 1;

    /// <summary>Returns the device time at which the change began.</summary>
    public DateTime UpdateGameSpeed(int speed)
    {
        GameSpeed = Math.Max(0, speed);
        return dateTimeProvider.SetTimeBoostFactor(GameSpeed);
    }
}
