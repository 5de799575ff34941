using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

/// <summary>The whole game without a window, and somebody who gets into its battles.</summary>
sealed class BattleGame : IDisposable
{
    /// <summary>Three ticks at once: battles are long.</summary>
    const float FrameSeconds = 0.1f;

    /// <param name="dataPath">Where the player's progress lies; none: somebody who plays for the first time.</param>
    public BattleGame(string? dataPath = null, (int Width, int Height)? screenSize = null)
    {
        Host = GameFiles.Start(dataPath, screenSize);
        Host.RunUntil(() => Scenes.Active.Name is "BattleContextScene" or "MainMenuContextScene", maxSeconds: 30);
    }

    public HeadlessHost Host { get; }
    public BattleMessages.MatchEndData? Result { get; private set; }

    public IReadOnlySimulationFrame Frame => Get<SimulationController>().CurrentFrame;
    public PlayerId Own => Get<IPlayerProvider>().GetOwnPlayerId();

    /// <summary>What went wrong.</summary>
    public IEnumerable<string> Errors => Host.Errors;

    /// <summary>A service of the place where the game is.</summary>
    public T Get<T>() where T : class => Scenes.Active.Container!.Resolve<T>();

    public long Mana => (long)Frame.State.GetPlayerEntity(Own)!.GetMana();

    public long GetAmount(string resource) => Get<IResourcesDataProvider>().GetResourceAmount(resource);

    public void Dispose() => Host.Dispose();

    public MatchConfig Load(string config)
    {
        var loader = Get<IAssetLoader>();
        var loading = Get<ICoroutineService>().StartCoroutine(loader.LoadAsset<MatchConfig>(config));
        Host.RunUntil(() => !loading.IsRunning, maxSeconds: 5);
        return loader.GetAsset<MatchConfig>(config);
    }

    public void GoToMainMenu()
    {
        Get<IMessageHubService>().Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterMainMenuState));
        Host.RunUntil(() => Scenes.Active.Name == "MainMenuContextScene", maxSeconds: 10);
        Host.Step(0.5f);
    }

    /// <param name="opponent">The same number brings the same rival into a duel.</param>
    public void EnterBattle(MatchConfig config, int opponent = 0)
    {
        Rnd.Seed(opponent);
        Get<BattleInitService>().EnterBattle(config);
        Host.RunUntil(() => Scenes.Active.Name == "BattleContextScene", maxSeconds: 10);
        BeginBattle();
    }

    /// <summary>Waits for the first tick of the battle that is being loaded.</summary>
    public void BeginBattle()
    {
        Result = null;
        var controller = Get<SimulationController>();
        Host.RunUntil(() => controller.MatchInitialized, maxSeconds: 10);
        var hub = Get<IMessageHubService>();
        hub.UnsubscribeAll(this);
        hub.Subscribe<BattleMessages.MatchEndedMessage>(message => Result = message.Data, this);
        Host.RunUntil(() => controller.IsAllowedToUpdate, maxSeconds: 10);
        // Then its controls slide into their places.
        Host.Step(0.4f);
    }

    public void RunUntilPlayPhase() => Host.RunUntil(() => Frame.State.IsPlayPhase(), maxSeconds: 60);

    /// <summary>To the own player, or away from him.</summary>
    public void GiveMana(int amount)
    {
        var frame = (SimulationFrame)Frame;
        ((PlayerEntity)frame.State.GetPlayerEntity(Own)!).GetComponent<ManaComponent>()!.Gain(frame, amount);
        Host.Step(0.2f);
    }

    /// <summary>As many of these pests stand before the larder as its player has hearts, and as he may have drawn Bolted Doors for.</summary>
    /// <param name="owner">The own player, if nobody is named.</param>
    public void LetThrough(string monster, PlayerId? owner = null)
    {
        var player = Frame.State.GetPlayerEntity(owner ?? Own)!;
        for (var hearts = player.GetHealth() + player.GetPowerUpLevel(PowerUpIds.Fortification); hearts > 0; hearts--)
            AddPest(monster, position: 0.99f, owner);
    }

    /// <summary>On the way to a larder, and hard to beat.</summary>
    public MonsterEntity AddPest(string monster, float position, PlayerId? owner = null)
    {
        var state = (SimulationState)Frame.State;
        var balancing = Get<IBalancingDataProvider>();
        var pest = EntityFactory.CreateMonsterEntity(
            Get<IBattleSimulationDataProvider>(), balancing, state.CreateEntityId(owner ?? Own), Frame.Tick, balancing.Get<MonsterDefinition>(monster),
            position: (Fix64)position, baseHealth: 1_000_000, baseSpeed: (Fix64)0.1, respawnOnEnemy: false, pathId: 0, originalWave: 1,
            manaOnDeath: false, useHitPointFactor: true);
        state.AddEntity(pest);
        return pest;
    }

    /// <summary>Ends the match as soon as somebody may give up.</summary>
    public void Surrender(PlayerId who)
    {
        RunUntilPlayPhase();
        Get<IMessageHubService>().Publish(new BattleMessages.SurrenderMessage(Frame.Tick, who));
        Host.RunUntil(() => Result is not null, maxSeconds: 10);
    }

    public void TryAgain()
    {
        Result = null;
        Get<IMessageHubService>().Publish(new BattleMessages.RestartBattleMessage());
    }

    /// <summary>To the end of the match.</summary>
    /// <returns>Whether the own player has won.</returns>
    public bool PlayBattle(SimplePlayer player, float maxMinutes = 20)
    {
        for (var seconds = 0f; Result is null; seconds += FrameSeconds)
        {
            if (seconds > maxMinutes * 60)
                throw new TimeoutException($"The battle does not end: wave {Frame.State.GetCurrentWave()}, {Frame.State.GetCurrentWavePhase()}.");
            player.Play(this);
            Host.Frame(FrameSeconds);
        }

        return Result.Value.WinningPlayerId == Own;
    }
}
