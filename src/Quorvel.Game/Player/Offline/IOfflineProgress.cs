namespace Quorvel.Offline;

/// <summary>Keeps the player's progress on this device.</summary>
public interface IOfflineProgress
{
    Task SaveOfflineProgress();

    /// <summary>For a new beginning: from here on nothing is saved until the game has started anew.</summary>
    void DeleteProgress();
}
