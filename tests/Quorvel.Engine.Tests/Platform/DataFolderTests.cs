namespace Quorvel.Engine.Tests;

public sealed class DataFolderTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("quorvel-data-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void IsOpenElsewhere_is_only_set_if_another_game_has_locked_the_folder()
    {
        string mark = Path.Combine(folder, "open");
        using (new FileStream(mark, FileMode.Create, FileAccess.ReadWrite, FileShare.None))
        using (HeadlessHost.Start(new() { DataPath = folder })) Assert.True(App.IsOpenElsewhere);

        using (HeadlessHost.Start(new() { DataPath = folder })) Assert.False(App.IsOpenElsewhere);

        // Nothing can be written there, as on a full disk.
        File.Delete(mark);
        Directory.CreateDirectory(mark);
        using (HeadlessHost.Start(new() { DataPath = folder })) Assert.False(App.IsOpenElsewhere);

        // On a full disk not even the folder can be created.
        File.WriteAllText(Path.Combine(folder, "file"), "");
        using (HeadlessHost.Start(new() { DataPath = Path.Combine(folder, "file", "data") })) Assert.False(App.IsOpenElsewhere);
    }

    [Fact]
    public void A_folder_that_could_not_be_created_at_the_start_is_created_by_a_later_save()
    {
        string obstacle = Path.Combine(folder, "file");
        File.WriteAllText(obstacle, "");
        using (HeadlessHost.Start(new() { DataPath = Path.Combine(obstacle, "data") }))
        {
            File.Delete(obstacle);
            Prefs.Set("game", "first");
            Prefs.Save();
            Assert.True(File.Exists(Path.Combine(obstacle, "data", "prefs.json")));
        }
    }

    [Fact]
    public void A_second_game_does_not_overwrite_the_preferences_of_the_first()
    {
        using (HeadlessHost.Start(new() { DataPath = folder })) Prefs.Set("game", "first");
        using (new FileStream(Path.Combine(folder, "open"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        using (HeadlessHost.Start(new() { DataPath = folder })) Prefs.Set("game", "second");
        using (HeadlessHost.Start(new() { DataPath = folder })) Assert.Equal("first", Prefs.GetText("game"));
    }
}
