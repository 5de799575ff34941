using System.Globalization;

namespace Quorvel.Engine;

/// <summary>Writes important files atomically: if the process is killed while writing, the old file remains.</summary>
public static class WholeFile
{
    /// <summary>May be called from any thread, but not concurrently for the same file.</summary>
    /// <param name="onlyForUser">Whether to prevent other users of this machine from reading the file. Has no effect on Windows.</param>
    public static void Replace(string path, string text, bool onlyForUser = false)
    {
        // At the start, the disk may have been too full even for the folder.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string beside = path + ".new";
        using (var file = Create(beside, onlyForUser))
        {
            using (var writer = new StreamWriter(file, leaveOpen: true)) writer.Write(text);
            file.Flush(flushToDisk: true);
        }
        File.Move(beside, path, overwrite: true);
    }

    static FileStream Create(string path, bool onlyForUser)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!onlyForUser || OperatingSystem.IsWindows()) return new(path, options);
        // An existing file would keep its permissions.
        File.Delete(path);
        options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new(path, options);
    }

    /// <summary>A name next to the file, under which it can be kept for inspection.</summary>
    /// <param name="why">For example "damaged".</param>
    public static string NameAside(string path, string why) =>
        string.Create(CultureInfo.InvariantCulture, $"{path}.{why}-{DateTime.UtcNow:yyyyMMdd-HHmmss}");
}
