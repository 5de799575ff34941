using System.Numerics;
using Quorvel.Debug;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.TutorialScenes;

namespace Quorvel.Desktop;

/// <summary>Plays like a newcomer: follows the tutorials, continues dialogues, presses buttons that lead on, and fights.</summary>
sealed class Newcomer
{
    const int HeroesPerBattle = 10;

    /// <summary>Buttons that lead on. If several are visible, the first in this list is pressed.</summary>
    static readonly string[] leadsOn =
    [
        "GenericDecisionPopup/Primary", "LootBoxOpeningPanel/Tap", "LootBoxOpeningOverviewPanel/Continue",
        "UnlockPvPPopup/Go", "MapLevelPreviewPopup/Play", "Continue", "TryAgain", "Claim", "Collect", "Close", "Confirm",
        "ArenaLadder/Back", "Controls/Rebuild", "Back", "Cancel",
    ];

    static readonly string[] leadsToBattle =
        [.. Enumerable.Range(1, 16).Reverse().Select(n => $"PveMap/Start{n:00}"), "BattleTabPanel/PlayButton", "Tabs/Battle"];

    int deeds, heroesPlaced;

    public static bool HasLearnt(TutorialKeys lesson) =>
        DebugOptions.Container.Resolve<ITutorialDataProvider>() is var lessons && lessons.IsTutorialFinished(lesson) && !lessons.IsTutorialRunning();

    public void Act()
    {
        // Ignores the tutorial every third time, as its hand may show something impossible.
        if (++deeds % 3 != 0 && Obey() || leadsOn.Any(Press))
            return;
        if (TouchPath.Find("BattleHudPanel") != null)
            Fight();
        else if (!leadsToBattle.Any(Press) && TouchPath.Find("PveMap") != null)
            Scroll();
    }

    static bool Obey()
    {
        if (Components.First<TutorialPanelPresenter>()?.Shown is not { } shown)
            return false;
        if (!shown.ShowHand)
        {
            if (shown.WaitOnSpeechBubbles)
                Input.Script.Tap(At(0.5f, 0.4f));
            return shown.WaitOnSpeechBubbles;
        }
        var known = DebugOptions.Container.Resolve<ITutorialSceneObjectRegistry>();
        if (known.GetUiElement(shown.HandStartTutorialObjectId) is not { ActiveInHierarchy: true } start)
            return false;
        if (shown.IsTap)
            Input.Script.Tap(TouchPath.MiddleOf(start));
        else if (known.GetUiElement(shown.HandTargetTutorialObjectId) is { ActiveInHierarchy: true } target)
            Input.Script.Drag(TouchPath.MiddleOf(start), TouchPath.MiddleOf(target));
        return true;
    }

    static bool Press(string path) => PointOf(path) is { } point && Tap(point);

    static bool Tap(Vector2 point)
    {
        Input.Script.Tap(point);
        return true;
    }

    /// <summary>Null if it can't be pressed at present.</summary>
    static Vector2? PointOf(string path)
    {
        if (TouchPath.Find(path) is not { } found || !TouchPath.IsVisible(found) || found.Find<Selectable>(Search.Parents)?.IsInteractable() == false)
            return null;
        var point = TouchPath.MiddleOf(found);
        bool isSeen = point.X >= 0 && point.Y >= 0 && point.X < Screen.Width && point.Y < Screen.Height;
        return isSeen && TouchPath.CoverOf(found, point) == null ? point : null;
    }

    void Fight()
    {
        // The battle may well be lost, but a script must be able to see the whole game.
        if (PlacesHero() && ++heroesPlaced % HeroesPerBattle == 0)
            DebugPanel.Instance.Press("Win Battle");
    }

    bool PlacesHero()
    {
        if (Press("BattleHudPanel/Spawn"))
            return true;
        if (PointOf($"BattleHudPanel/Card{deeds % 5 + 1}") is not { } card || TouchPath.Find($"UnitSlot{deeds / 5 % 5}x{deeds % 3}") is not { } slot)
            return false;
        Input.Script.Drag(card, TouchPath.MiddleOf(slot));
        return true;
    }

    void Scroll() => Input.Script.Drag(At(0.02f, 0.5f), At(0.02f, deeds % 2 == 0 ? 0.8f : 0.3f));

    static Vector2 At(float x, float y) => new(Screen.Width * x, Screen.Height * y);
}
