using Quorvel.Engine;
using Quorvel.Offline;
using Quorvel.Simulation;
using Quorvel.Tests.MainMenu;
using Quorvel.Tutorials;
using Quorvel.TutorialScenes;

namespace Quorvel.Tests.TutorialScenes;

public sealed class CraftingTutorialTests : MenuGame
{
    /// <param name="finished">How many of the two queued copies are finished when the tutorial starts.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Spells_crafted_before_the_tutorial_can_be_finished_and_equipped(int finished)
    {
        const int SecondsPerCopy = 1200;
        // The time at which headless games start.
        long now = new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        Start(new OfflineSavegame
        {
            resources = [new() { id = "pve_tokens", amount = 40 }, new() { id = "trophies", amount = 600 }],
            pveProgress = new() { maxAmount = 40, lastClaimedStepId = "pve_ladder_step_4" },
            craftingSpellId = "spell_miniBoss",
            productions = [new() { sourceId = "room_crafting", startedAtEpoch = now - finished * SecondsPerCopy, durationSeconds = 2 * SecondsPerCopy }],
        });
        CloseAnnouncements();
        Resolve<ITutorialService>().ResetTutorial(TutorialKeys.CraftingRoomTutorial);
        Game.Do(() => Resolve<ITutorialService>().LoadAndStartTutorial(TutorialKeys.CraftingRoomTutorial));
        if (finished > 0)
        {
            RunUntilActive("CraftingCollect");
            Tap("CraftingCollect");
        }

        RunUntilActive("CraftingFinish");
        Assert.Equal("CraftingFinish", Components.First<TutorialPanelPresenter>()!.Shown.HandStartTutorialObjectId);
        Game.RunUntil(() => Game.Touch.Find("CraftingFinish")!.Get<ShineEffect>() is { EffectFactor: > 0.5f }, maxSeconds: 5);

        Tap("CraftingFinish");
        RunUntilActive("BottomLeft/Bubble");
        Tap("SpellSelectionTab/spell_miniBoss");
        RunUntilActive("SpellSelectionTab/Select");
    }
}
