using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Offline;

/// <summary>Restores a save entry by entry. An entry that fails is logged and skipped.</summary>
public sealed class SaveRestoration
{
    /// <summary>False if anything in the file could not be restored.</summary>
    public bool IsComplete { get; private set; } = true;

    public void Each<T>(IEnumerable<T>? entries, Action<T> restore)
    {
        foreach (var entry in entries ?? [])
        {
            if (entry is null)
                ReportLoss($"The saved {typeof(T).Name}s contain an empty entry.");
            else
                Try(() => restore(entry));
        }
    }

    public void Try(Action restore)
    {
        try
        {
            restore();
        }
        catch (Exception exception)
        {
            IsComplete = false;
            CoreLogger.Error(LoggerGame.Game_Boot, $"Failed to populate game state from offline save: {exception}");
        }
    }

    /// <param name="kindOfId">How the log describes the ID, where "id" would be ambiguous.</param>
    /// <returns>null if the game design has no such definition (any more), which is logged as a loss.</returns>
    public T? Find<T>(IGameDefinitionDataProvider definitions, string? id, string kindOfId = "id") where T : GameDesignDefinition
    {
        if (id is not null && definitions.Exists<T>(id))
            return definitions.Get<T>(id);
        ReportLoss($"{typeof(T).Name} missing for {kindOfId} '{id}'");
        return null;
    }

    /// <summary>Logs data that could not be restored, and that the next save will therefore lack.</summary>
    public void ReportLoss(string warning)
    {
        IsComplete = false;
        CoreLogger.Warning(LoggerGame.Game_Boot, warning);
    }
}
