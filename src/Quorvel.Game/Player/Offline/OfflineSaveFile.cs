using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Offline;

/// <summary>The file with the player's progress. It survives reloads of the game: reading waits for pending writes.</summary>
sealed class OfflineSaveFile(string folder) : IDisposable
{
    /// <summary>How long to wait for the last write when the game ends.</summary>
    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(5);

    Task lastWrite = Task.CompletedTask;

    /// <summary>Retries a backup of the original file that failed, for example because the disk was full. Until it succeeds, nothing is saved.</summary>
    Action? pendingBackup;

    /// <summary>The path of the backup, if the last save could not be read completely.</summary>
    public string? KeptAside { get; private set; }

    public string OfflineSavePath { get; } = Path.Combine(folder, "offline_save.dat");

    /// <summary>Saves a snapshot of the progress. Serialization and writing run in the background: the first serialization takes 20 ms.</summary>
    public Task Write(OfflineSavegame savegame) => lastWrite = WriteAfter(lastWrite, savegame.Copy());

    /// <summary>Independent of the frame loop, so that it can finish during shutdown.</summary>
    async Task WriteAfter(Task previous, OfflineSavegame savegame)
    {
        await previous.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        await Task.Run(() =>
        {
            if (pendingBackup is not null && File.Exists(OfflineSavePath))
            {
                pendingBackup();
                if (pendingBackup is not null)
                    throw new IOException("The original save file has not been kept yet and would be lost.");
            }

            WholeFile.Replace(OfflineSavePath, FieldJson.Write(savegame, indented: true));
        }).ConfigureAwait(false);
    }

    /// <summary>Runs after pending writes and before the next read. The old file is renamed, not erased, in case the player regrets it.</summary>
    public void Delete() => lastWrite = DeleteAfter(lastWrite);

    async Task DeleteAfter(Task previous)
    {
        await previous.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        if (File.Exists(OfflineSavePath))
            Keep("deleted", File.Move);
    }

    /// <summary>Waits for the last write before the game exits.</summary>
    public void Dispose() => Task.WaitAny([lastWrite], longestWait);

    /// <returns>null if there is nothing to restore; the log says why.</returns>
    /// <exception cref="IOException">The file can't be read now, but may be readable later.</exception>
    public async Task<OfflineSavegame?> Read()
    {
        await lastWrite.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        (KeptAside, pendingBackup) = (null, null);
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
            // A file locked by another program can't be moved either. The next save would overwrite the progress in it.
            if (KeptAside is null)
                throw;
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
                    CoreLogger.Warning(LoggerGame.Game_Boot, $"The offline save-game contains entries that this version cannot read: {string.Join(", ", skipped)}.");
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

    /// <summary>Moves the unreadable file aside, so that the next save doesn't overwrite what could still be repaired by hand.</summary>
    void SetAside() => Keep("damaged", File.Move);

    /// <summary>Copies a file that was only partly restored, because the next save will contain less.</summary>
    public void KeepCopy()
    {
        if (KeptAside == null)
            Keep("incomplete", Copy);
    }

    static void Copy(string from, string to, bool overwrite)
    {
        try
        {
            File.Copy(from, to, overwrite);
        }
        catch (IOException)
        {
            // On a full disk, a part of the copy would remain.
            File.Delete(to);
            throw;
        }
    }

    void Keep(string why, Action<string, string, bool> put)
    {
        string aside = WholeFile.NameAside(OfflineSavePath, why);
        try
        {
            put(OfflineSavePath, aside, true);
            (KeptAside, pendingBackup) = (aside, null);
            CoreLogger.Warning(LoggerGame.Game_Boot, $"The original save file has been kept as {aside}.");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            pendingBackup = () => Keep(why, put);
            CoreLogger.Error(LoggerGame.Game_Boot, $"Could not keep the original save file: {exception.Message}");
        }
    }
}
