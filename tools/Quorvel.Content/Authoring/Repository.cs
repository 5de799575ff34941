namespace Quorvel.Content;

static class Repository
{
    const string Marker = "Quorvel.slnx";

    public static GameContent LoadContent(string root) =>
        new(Path.Combine(root, "content"), Path.Combine(root, "assets", "battle", "board"));

    /// <summary>Returns the closest parent folder that contains the whole project.</summary>
    public static string FindRoot(string start)
    {
        for (var folder = new DirectoryInfo(start); folder is not null; folder = folder.Parent)
        {
            if (File.Exists(Path.Combine(folder.FullName, Marker)))
                return folder.FullName;
        }

        throw new DirectoryNotFoundException($"Could not find {Marker} in {start} or any folder above it.");
    }
}
