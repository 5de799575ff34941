using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Seats the bot at the other board, and shows it every frame that is played.</summary>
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

    /// <summary>A match against the bot has been set up.</summary>
    public void StartBot()
    {
        simpleBot.SetCurrentFrame(simulationController.CurrentFrame);
        simpleBot.Start(MatchPlayer.BotPlayerId);
    }

    /// <summary>A match may be left before its end; the thoughts of its bot would live on in the next one.</summary>
    protected override void OnDestroyed() => simpleBot?.Stop();

    protected override void OnUpdate(float dt)
    {
        if (simulationController.IsAllowedToUpdate)
            simpleBot.SetCurrentFrame(simulationController.CurrentFrame);
    }
}
