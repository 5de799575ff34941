using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Offline;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Tests.TutorialScenes;

public sealed class ResumeTests
{
    /// <param name="won">The number of campaign battles won.</param>
    /// <param name="claimed">The number of these battles whose reward has been claimed.</param>
    /// <param name="continuesWith">What the tutorial shows next, without any action by the player.</param>
    [Theory]
    [InlineData(TutorialKeys.SecondBattleIntro, 1, 0, 0, 1, "TopLeftFromTop/Bubble")]
    [InlineData(TutorialKeys.SecondBattleIntro, 1, 1, 0, 1, "TopLeftFromTop/Bubble")]
    [InlineData(TutorialKeys.PvPIntro, 3, 3, 0, 1, "UnlockPvPPopup")]
    [InlineData(TutorialKeys.ArenaLadderRewardsTutorial, 3, 3, 30, 1, "ArenaLadder")]
    [InlineData(TutorialKeys.TrainingRoomTutorial, 3, 3, 30, 1, "CenterLeft/Bubble")]
    [InlineData(TutorialKeys.TrainingRoomTutorial, 3, 3, 30, 2, "BottomLeft/Bubble")]
    public void Tutorial_resumes_if_the_game_was_closed_during_it(
        TutorialKeys interrupted, int won, int claimed, long trophies, int archerLevel, string continuesWith)
    {
        string folder = Directory.CreateTempSubdirectory("quorvel-resume-").FullName;
        File.WriteAllText(Path.Combine(folder, "offline_save.dat"), FieldJson.Write(new OfflineSavegame
        {
            // After a campaign battle, the game starts on the map.
            player = new() { LastMatchType = trophies == 0 ? BattleType.Pve : BattleType.Pvp },
            units = [new() { id = "unit_archer", level = archerLevel }],
            resources =
            [
                new() { id = "pve_tokens", amount = won * 10 }, new() { id = "trophies", amount = trophies },
                new() { id = "unit_archer", amount = 10 }, new() { id = "gold", amount = 100 },
            ],
            pveProgress = new() { maxAmount = won * 10, lastClaimedStepId = $"pve_ladder_step_{claimed}" },
            arenaProgress = new() { maxAmount = trophies, lastClaimedStepId = "arena_ladder_step_0" },
            tutorials = [.. Enum.GetValues<TutorialKeys>().Where(key => key != interrupted)],
        }));
        try
        {
            using var game = HeadlessHost.Start(new()
            {
                Assets = GameFiles.Assets, DataPath = folder, Assemblies = [typeof(GameMarker).Assembly], Args = ["--tutorials"],
            });
            game.RunUntil(() => game.Touch.Find(continuesWith) is not null, maxSeconds: 30);
            Assert.True(Scenes.Active.Container!.Resolve<ITutorialDataProvider>().IsTutorialRunning(interrupted));
            Assert.Silent(game.Errors);
        }
        finally
        {
            Directory.Delete(folder, true);
        }
    }
}
