using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Offline;

namespace Quorvel.Tests.MainMenu;

/// <summary>The game in the main menu, with the progress of a returning player.</summary>
public abstract class MenuGame : IDisposable
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("quorvel-menu-").FullName;
    protected HeadlessHost Game { get; private set; } = null!;

    string SaveFile => Path.Combine(Folder, "offline_save.dat");

    public void Dispose()
    {
        Game?.Dispose();
        Directory.Delete(Folder, true);
        GC.SuppressFinalize(this);
    }

    protected static T Resolve<T>() where T : class => Scenes.Active.Container!.Resolve<T>();

    /// <param name="tokens">The campaign tokens won on the map.</param>
    /// <param name="claimed">How many of the tokens have been claimed.</param>
    protected void Start(long tokens, long trophies = 0, long claimed = 0) => Start(new()
    {
        resources = [new() { id = "pve_tokens", amount = tokens }, new() { id = "trophies", amount = trophies }],
        pveProgress = new() { maxAmount = tokens, lastClaimedStepId = $"pve_ladder_step_{claimed / 10}" },
    });

    protected void Start(OfflineSavegame progress)
    {
        File.WriteAllText(SaveFile, FieldJson.Write(progress));
        Game = GameFiles.Start(Folder);
        Game.RunUntil(() => Game.Touch.Find("MainMenuBottomBar") != null, maxSeconds: 30);
        Game.Step(1);
    }

    /// <summary>Closes what the menu announces first: the trophy event and the season.</summary>
    protected void CloseAnnouncements()
    {
        foreach (string way in (string[])["EventsIntroPopup/Close", "SeasonPassStartPopUp/Continue"])
        {
            if (Game.Touch.Find(way) != null)
                Tap(way);
        }

        // The announcement of the season leads to its rewards.
        Game.Touch.Back();
        Game.Step(1);
    }

    protected void Tap(string path)
    {
        Game.Touch.Tap(path);
        Game.Step(1);
    }

    protected void RunUntilActive(string path, float maxSeconds = 30)
    {
        Game.RunUntil(() => Game.Touch.Find(path) != null, maxSeconds);
        Game.Step(0.5f);
    }

    /// <summary>Waits for the disk without running any frames, so that the game can't reach its next regular save.</summary>
    protected void AssertIsSaved(string what) =>
        Assert.True(SpinWait.SpinUntil(() => File.ReadAllText(SaveFile).Contains(what, StringComparison.Ordinal), 5000), $"{what} was not saved.");
}
