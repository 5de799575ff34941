using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tutorials;

public static class TutorialMessages
{
    /// <summary>Its steps run from now on.</summary>
    public sealed record TutorialStarted(TutorialKeys TutorialKey) : IMessage;

    /// <summary>It is about to end, finished or not.</summary>
    public sealed record TutorialFinishStarted(TutorialKeys TutorialKey) : IMessage;

    /// <summary>The player has it behind him. The next one may begin.</summary>
    public sealed record TutorialFinished(TutorialKeys TutorialKey) : IMessage;

    public sealed record IntroductionPanelClickAfterTextTickerFinished : IMessage;

    public sealed record DisallowedUiElementClicked : IMessage;

    public sealed record ShowNextSpeechBubble(int SpeechBubbleIndex) : IMessage;

    public sealed record HideSpeechBubble : IMessage;

    /// <param name="Callback">Runs once the characters have left.</param>
    /// <param name="PositionsToClose">Names of places; all of them if there are none.</param>
    public sealed record CloseTutorialPanel(Action Callback, IReadOnlyList<string>? PositionsToClose = null) : IMessage;

    public sealed record WhitelistedTutorialObjectClickedMessage(SceneObject SceneObject) : IMessage;

    public sealed record WhitelistedTutorialObjectDroppedMessage : IMessage;

    /// <summary>Two heroes of the small fight have become one.</summary>
    public sealed record UnitsMergedMessage(SceneObject FirstUnit, SceneObject SecondUnit) : IMessage;

    /// <summary>An object that tutorials can point at has appeared.</summary>
    public sealed record TutorialUiSceneObjectCreatedMessage(SceneObject TutorialSceneObject, string Group, string Key) : IMessage;

    /// <summary>The castle shows what the garrison has earned.</summary>
    public sealed record GarrisonOpenedMessage : IMessage;

    /// <summary>The lesson goes on in the training room.</summary>
    public sealed record OpenTrainingRoomMessage : IMessage;

    public sealed record UpdateTutorialGraphicsRaycasterMessage(UiRaycaster? Raycaster) : IMessage;

    public sealed record UpdateTutorialCameraMessage(Camera TutorialCamera) : IMessage;

    public sealed record SpawnTutorialCastleMonsterMessage(string MonsterId) : IMessage;

    public sealed record RemoveTutorialCastleMonsterMessage(string MonsterId) : IMessage;

    public sealed record SetTutorialInputBlockerActiveMessage(bool Active, bool ShowHint) : IMessage;

    /// <summary>Other power-ups are on offer than the battle has drawn.</summary>
    public sealed record PowerUpSelectionChangedMessage : IMessage;

    public sealed record TutorialLoopDecisionMadeMessage(bool ConditionMet) : IMessage;
}
