namespace Quorvel.Engine.Tests;

public sealed class DataFolderTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("quorvel-data-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Only_a_folder_that_another_game_holds_counts_as_open_elsewhere()
    {
        string mark = Path.Combine(folder, "open");
        using (new FileStream(mark, FileMode.Create, FileAccess.ReadWrite, FileShare.None))
        using (HeadlessHost.Start(new() { DataPath = folder })) Assert.True(App.IsOpenElsewhere);

        using (HeadlessHost.Start(new() { DataPath = folder })) Assert.False(App.IsOpenElsewhere);

        // Nothing can be written there, as on a full disk.
        File.Delete(mark);
        Directory.CreateDirectory(mark);
        using (HeadlessHost.Start(new() { DataPath = folder })) Assert.False(App.IsOpenElsewhere);
    }
}
