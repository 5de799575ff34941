namespace Quorvel.Offline;

/// <summary>Stores the player's progress on this device.</summary>
public interface IOfflineProgress
{
    Task SaveOfflineProgress();

    /// <summary>Deletes the progress to start a new game. Nothing is saved until the game has been reloaded.</summary>
    void DeleteProgress();
}
