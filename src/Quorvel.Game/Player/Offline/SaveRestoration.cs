using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Offline;

/// <summary>Puts a save back piece by piece: what fails costs only itself, and the log tells.</summary>
public sealed class SaveRestoration
{
    /// <summary>False: the game knows less now than the file does.</summary>
    public bool IsComplete { get; private set; } = true;

    public void Each<T>(IEnumerable<T>? entries, Action<T> restore)
    {
        foreach (var entry in entries ?? [])
        {
            if (entry is null)
                ReportLoss($"An empty entry among the saved {typeof(T).Name}s.");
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

    /// <param name="kindOfId">What the id says in the save, where that is not clear by itself.</param>
    /// <returns>null, and a line in the log, for what the game design does not have (any more).</returns>
    public T? Find<T>(IGameDefinitionDataProvider definitions, string? id, string kindOfId = "id") where T : GameDesignDefinition
    {
        if (id is not null && definitions.Exists<T>(id))
            return definitions.Get<T>(id);
        ReportLoss($"{typeof(T).Name} missing for {kindOfId} '{id}'");
        return null;
    }

    /// <summary>The next save will hold less than this one did.</summary>
    public void ReportLoss(string warning)
    {
        IsComplete = false;
        CoreLogger.Warning(LoggerGame.Game_Boot, warning);
    }
}
