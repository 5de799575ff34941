using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Offline;

/// <summary>
/// The file with the player's progress. It outlives reloads: whoever reads waits for what is still being written.
/// </summary>
sealed class OfflineSaveFile(string folder) : IDisposable
{
    /// <summary>A disk that takes longer will not come back.</summary>
    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(5);

    Task lastWrite = Task.CompletedTask;

    /// <summary>Where a save lies that could not be read, or not as a whole.</summary>
    public string? KeptAside { get; private set; }

    public string OfflineSavePath { get; } = Path.Combine(folder, "offline_save.dat");

    /// <summary>The progress of this moment. No frame waits for the disk, nor for the text: the first one takes 20 ms.</summary>
    public Task Write(OfflineSavegame savegame) => lastWrite = WriteAfter(lastWrite, savegame.Copy());

    /// <summary>Needs no frames: it goes on while the game ends.</summary>
    async Task WriteAfter(Task previous, OfflineSavegame savegame)
    {
        await previous.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        await Task.Run(() => WholeFile.Replace(OfflineSavePath, FieldJson.Write(savegame, indented: true))).ConfigureAwait(false);
    }

    /// <summary>Takes its turn after running writes and before the next read. The old file is kept beside its place, for players who regret it.</summary>
    public void Delete() => lastWrite = DeleteAfter(lastWrite);

    async Task DeleteAfter(Task previous)
    {
        await previous.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        if (File.Exists(OfflineSavePath))
            Keep("deleted", File.Move);
    }

    /// <summary>The game does not end in the middle of a save.</summary>
    public void Dispose() => Task.WaitAny([lastWrite], longestWait);

    /// <returns>null where there is nothing to restore. The log says why.</returns>
    public async Task<OfflineSavegame?> Read()
    {
        await lastWrite.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        KeptAside = null;
        if (!File.Exists(OfflineSavePath))
        {
            CoreLogger.Info(LoggerGame.Game_Boot, "No offline save-game found.");
            return null;
        }

        CoreLogger.Info(LoggerGame.Game_Boot, "Now loading offline save-game.");
        string text;
        try
        {
            text = File.ReadAllText(OfflineSavePath);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CoreLogger.Error(LoggerGame.Game_Boot, $"Failed to read offline save-game: {exception}");
            SetAside();
            return null;
        }
        if (text.Length == 0)
        {
            CoreLogger.Warning(LoggerGame.Game_Boot, "Offline save file is empty.");
            return null;
        }

        try
        {
            HashSet<string> skipped = [];
            if (FieldJson.Read<OfflineSavegame>(text, what => skipped.Add(what)) is { } savegame)
            {
                if (skipped.Count > 0)
                {
                    CoreLogger.Warning(LoggerGame.Game_Boot, $"The offline save-game holds what this version cannot read: {string.Join(", ", skipped)}.");
                    KeepCopy();
                }
                return savegame;
            }
            CoreLogger.Error(LoggerGame.Game_Boot, "Deserialized offline save-game is null.");
        }
        catch (JsonException exception)
        {
            CoreLogger.Error(LoggerGame.Game_Boot, $"Failed to parse offline save-game: {exception}");
        }
        SetAside();
        return null;
    }

    /// <summary>The next save must not take the place of something that a person might still mend.</summary>
    void SetAside() => Keep("damaged", File.Move);

    /// <summary>The next save will hold less than this file does.</summary>
    public void KeepCopy()
    {
        if (KeptAside == null)
            Keep("incomplete", File.Copy);
    }

    void Keep(string why, Action<string, string, bool> put)
    {
        string aside = WholeFile.NameAside(OfflineSavePath, why);
        try
        {
            put(OfflineSavePath, aside, true);
            KeptAside = aside;
            CoreLogger.Warning(LoggerGame.Game_Boot, $"The save file as it was now lies in {aside}.");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            CoreLogger.Error(LoggerGame.Game_Boot, $"The save file as it was cannot be kept: {exception.Message}");
        }
    }
}
