using System.Globalization;

namespace Quorvel.Engine;

/// <summary>Files that somebody would miss. They are whole at any moment: a process that is killed while it writes leaves the old one.</summary>
public static class WholeFile
{
    /// <summary>May run on any thread, but never twice at once for the same file.</summary>
    /// <param name="onlyForUser">Nobody else on this machine may read it.</param>
    public static void Replace(string path, string text, bool onlyForUser = false)
    {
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
        // One that is there would keep its rights.
        File.Delete(path);
        options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new(path, options);
    }

    /// <summary>A name beside the file under which somebody may still look at it.</summary>
    /// <param name="why">"damaged"</param>
    public static string NameAside(string path, string why) =>
        string.Create(CultureInfo.InvariantCulture, $"{path}.{why}-{DateTime.UtcNow:yyyyMMdd-HHmmss}");
}
