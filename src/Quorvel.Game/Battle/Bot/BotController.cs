using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Runs the bot as the opponent, and passes it every frame in which the battle advances.</summary>
[UpdateOrder(SimulationController.UpdateOrder + 50)]
public sealed class BotController : Component
{
    [Authored] BotDeckData botDeckData = null!;
    [Authored] SimulationController simulationController = null!;

    SimpleBot simpleBot = null!;

    [Inject]
    internal void Inject(IGameDefinitionDataProvider gameDefinitionDataProvider, Container container)
    {
        GlobalBotConfig.Setup(
            gameDefinitionDataProvider.Get<GlobalConstantsDefinition>("botStrategies"),
            gameDefinitionDataProvider.Get<GlobalConstantsDefinition>("botDeckSelection"),
            gameDefinitionDataProvider.Get<GlobalConstantsDefinition>("botDamageSettings"));
        simpleBot = container.Create<SimpleBot>();
        botDeckData.Init();
    }

    /// <summary>Call once the match against the bot has been set up.</summary>
    public void StartBot()
    {
        simpleBot.SetCurrentFrame(simulationController.CurrentFrame);
        simpleBot.Start(MatchPlayer.BotPlayerId);
    }

    /// <summary>A match may be left before its end, and its bot's strategies would remain subscribed during the next one.</summary>
    protected override void OnDestroyed() => simpleBot?.Stop();

    protected override void OnUpdate(float dt)
    {
        if (simulationController.IsAllowedToUpdate)
            simpleBot.SetCurrentFrame(simulationController.CurrentFrame);
    }
}
