using System.Collections;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

sealed class ScrollPvEMapToConfigStep : PublishMessageStep<UiMessages.ScrollPvEMapToConfigMessage>
{
    [Authored] readonly int configId;
    [Authored] readonly int stepIndex;
    protected override UiMessages.ScrollPvEMapToConfigMessage Message => new UiMessages.ScrollPvEMapToConfigMessage(configId, stepIndex);
}

sealed class SwitchPvEMarkerStep : PublishMessageStep<UiMessages.SwitchPvEMarkerMessage>
{
    [Authored] readonly int mapId;
    [Authored] readonly string unitId = "";
    [Authored] readonly int unitAnimation;
    [Authored] readonly string monsterId = "";
    [Authored] readonly int monsterAnimation;
    [Authored] readonly bool useMonster;

    protected override UiMessages.SwitchPvEMarkerMessage Message =>
        new UiMessages.SwitchPvEMarkerMessage(mapId, unitId, monsterId, monsterAnimation, unitAnimation, useMonster);
}

sealed class TravelMapMarkerStep : PublishMessageStep<UiMessages.TravelMapMarkerMessage>
{
    [Authored] readonly int mapId;
    [Authored] readonly int encounterIndex;
    protected override UiMessages.TravelMapMarkerMessage Message => new UiMessages.TravelMapMarkerMessage(mapId, encounterIndex);
}

sealed class WaitForPvPUnlockedStep : TutorialStep
{
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;

    public override IEnumerator Run()
    {
        yield return Wait.Until(pveLadder.IsPvpUnlocked);
    }
}

/// <summary>Waits until the map has claimed the rewards of all victories, which it does by itself.</summary>
sealed class WaitForPveRewardsClaimedStep : TutorialStep
{
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;

    public override IEnumerator Run()
    {
        yield return Wait.While(pveLadder.HasUnclaimedRewards);
    }
}
