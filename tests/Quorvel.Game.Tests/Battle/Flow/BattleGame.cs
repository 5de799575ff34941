using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

/// <summary>Runs the whole game without a window, and enters its battles.</summary>
sealed class BattleGame : IDisposable
{
    /// <summary>Three ticks per frame, as battles are long.</summary>
    const float FrameSeconds = 0.1f;

    /// <param name="dataPath">The folder with the player's progress. If null, the player is new.</param>
    public BattleGame(string? dataPath = null, (int Width, int Height)? screenSize = null)
    {
        Host = GameFiles.Start(dataPath, screenSize);
        Host.RunUntil(() => Scenes.Active.Name is "BattleContextScene" or "MainMenuContextScene", maxSeconds: 30);
    }

    public HeadlessHost Host { get; }
    public BattleMessages.MatchEndData? Result { get; private set; }

    public IReadOnlySimulationFrame Frame => Get<SimulationController>().CurrentFrame;
    public PlayerId Own => Get<IPlayerProvider>().GetOwnPlayerId();

    /// <summary>The errors that the game has logged.</summary>
    public IEnumerable<string> Errors => Host.Errors;

    /// <summary>Resolves a service from the active scene.</summary>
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

    /// <param name="opponent">The seed that determines the opponent in a duel.</param>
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
        // Afterwards, the controls slide into place.
        Host.Step(0.4f);
    }

    public void RunUntilPlayPhase() => Host.RunUntil(() => Frame.State.IsPlayPhase(), maxSeconds: 60);

    /// <summary>Changes the local player's mana. The amount may be negative.</summary>
    public void GiveMana(int amount)
    {
        var frame = (SimulationFrame)Frame;
        ((PlayerEntity)frame.State.GetPlayerEntity(Own)!).GetComponent<ManaComponent>()!.Gain(frame, amount);
        Host.Step(0.2f);
    }

    /// <summary>Places enough monsters in front of the larder to take all of the player's hearts, including those protected by the power-up Fortification.</summary>
    /// <param name="owner">If null, the local player.</param>
    public void LetThrough(string monster, PlayerId? owner = null)
    {
        var player = Frame.State.GetPlayerEntity(owner ?? Own)!;
        for (var hearts = player.GetHealth() + player.GetPowerUpLevel(PowerUpIds.Fortification); hearts > 0; hearts--)
            AddPest(monster, position: 0.99f, owner);
    }

    /// <summary>Adds a monster with a lot of health to the path.</summary>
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

    /// <summary>Makes a player surrender as soon as it is possible, and waits for the end of the match.</summary>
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

    /// <summary>Plays until the end of the match.</summary>
    /// <returns>Whether the local player has won.</returns>
    public bool PlayBattle(SimplePlayer player, float maxMinutes = 20)
    {
        for (var seconds = 0f; Result is null; seconds += FrameSeconds)
        {
            if (seconds > maxMinutes * 60)
                throw new TimeoutException($"The battle did not end: wave {Frame.State.GetCurrentWave()}, {Frame.State.GetCurrentWavePhase()}.");
            player.Play(this);
            Host.Frame(FrameSeconds);
        }

        return Result.Value.WinningPlayerId == Own;
    }
}
