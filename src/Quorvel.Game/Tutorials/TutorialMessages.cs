using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tutorials;

public static class TutorialMessages
{
    public sealed record TutorialStarted(TutorialKeys TutorialKey) : IMessage;

    public sealed record TutorialFinished(TutorialKeys TutorialKey) : IMessage;

    public sealed record UnitsMergedMessage(SceneObject FirstUnit, SceneObject SecondUnit) : IMessage;

    /// <summary>Other power-ups are on offer than the battle has drawn.</summary>
    public sealed record PowerUpSelectionChangedMessage : IMessage;

    /// <summary>An object that tutorials can point at has appeared.</summary>
    public sealed record TutorialUiSceneObjectCreatedMessage(SceneObject TutorialSceneObject, string Group, string Key) : IMessage;
}
