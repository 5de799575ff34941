using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tutorials;

public static class TutorialMessages
{
    /// <summary>The tutorial's steps have started.</summary>
    public sealed record TutorialStarted(TutorialKeys TutorialKey) : IMessage;

    /// <summary>The tutorial is about to end, finished or not.</summary>
    public sealed record TutorialFinishStarted(TutorialKeys TutorialKey) : IMessage;

    /// <summary>The player has finished the tutorial. The next one may start.</summary>
    public sealed record TutorialFinished(TutorialKeys TutorialKey) : IMessage;

    public sealed record IntroductionPanelClickAfterTextTickerFinished : IMessage;

    public sealed record DisallowedUiElementClicked : IMessage;

    public sealed record ShowNextSpeechBubble(int SpeechBubbleIndex) : IMessage;

    public sealed record HideSpeechBubble : IMessage;

    /// <param name="Callback">Runs once the characters have left.</param>
    /// <param name="PositionsToClose">Names of character positions. Null or empty: all of them.</param>
    public sealed record CloseTutorialPanel(Action Callback, IReadOnlyList<string>? PositionsToClose = null) : IMessage;

    public sealed record WhitelistedTutorialObjectClickedMessage(SceneObject SceneObject) : IMessage;

    public sealed record WhitelistedTutorialObjectDroppedMessage : IMessage;

    /// <summary>Two heroes of the tutorial's small fight have merged.</summary>
    public sealed record UnitsMergedMessage(SceneObject FirstUnit, SceneObject SecondUnit) : IMessage;

    /// <summary>An object that tutorials can point at has appeared.</summary>
    public sealed record TutorialUiSceneObjectCreatedMessage(SceneObject TutorialSceneObject, string Group, string Key) : IMessage;

    /// <summary>The castle shows what the garrison has earned.</summary>
    public sealed record GarrisonOpenedMessage : IMessage;

    /// <summary>The tutorial continues in the training room.</summary>
    public sealed record OpenTrainingRoomMessage : IMessage;

    public sealed record UpdateTutorialGraphicsRaycasterMessage(UiRaycaster? Raycaster) : IMessage;

    public sealed record UpdateTutorialCameraMessage(Camera TutorialCamera) : IMessage;

    public sealed record SpawnTutorialCastleMonsterMessage(string MonsterId) : IMessage;

    public sealed record RemoveTutorialCastleMonsterMessage(string MonsterId) : IMessage;

    public sealed record SetTutorialInputBlockerActiveMessage(bool Active, bool ShowHint) : IMessage;

    /// <summary>The power-ups drawn by the battle have been replaced by others.</summary>
    public sealed record PowerUpSelectionChangedMessage : IMessage;

    public sealed record TutorialLoopDecisionMadeMessage(bool ConditionMet) : IMessage;
}
