using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Debug;

/// <summary>Changes to the running battle are made between two ticks, in the latest frame.</summary>
[DebugCategory(Category)]
public sealed class DebugBattleCheatOptions : DebugCustomOptions<DebugBattleCheatOptions>
{
    const string Category = "Battle Cheats";
    const int BotPriority = 200;

    /// <summary>Power-ups whose behaviour takes effect as soon as a player has them.</summary>
    static readonly string[] powerUps =
    [
        "powerUp_300", "powerUp_berserk", PowerUpIds.BestDeal, "powerUp_bullseye", PowerUpIds.Endurance, "powerUp_everlastingPain",
        PowerUpIds.Fortification, PowerUpIds.ManaRush, "powerUp_notSoFast", "powerUp_shuffle", PowerUpIds.SpiritSurge, "powerUp_upgradesStorm",
    ];

    internal static SimulationFrame Frame => (SimulationFrame)OfBattle<SimulationController>().CurrentFrame;
    static SimulationState State => Frame.State;
    internal static IBattleSimulationDataProvider Battle => OfBattle<IBattleSimulationDataProvider>();
    static PlayerId Own => OfBattle<IPlayerProvider>().GetOwnPlayerId();
    static PlayerId Opponent => Battle.GetMatchContext().GetOpponentId();
    static PlayerEntity OwnPlayer => State.GetPlayerEntity(Own)!;
    static PlayerEntity OtherPlayer =>
        State.Players.FirstOrDefault(player => player.OwnerId != Own) ?? throw new NotNowException("you have no opponent in this battle");

    static bool IsBotDisabled => CheatStates.BotDisabled;
    static bool HasUnlimitedHearts => CheatStates.UnlimitedHearts;
    static bool ShowsRange => CheatStates.RangeDebugIndicatorEnabled;
    static bool ShowsHintHand => CheatStates.HintHandInPvE;

    protected internal override IEnumerable<DebugEntry> Series =>
        from player in (bool[])[true, false]
        from unit in Enumerable.Range(0, 5)
        select new DebugCustomEntryDefinition(player ? $"Spawn Unit {unit + 1}" : $"Spawn Enemy Unit {unit + 1}", Category,
            (player ? 9 : 15) + unit, () => SpawnUnit(player ? Own : OtherPlayer.OwnerId, unit));

    [DebugEntry("Disable bot", 0, Lamp = nameof(IsBotDisabled))]
    public void DisableBot() => CheatStates.BotDisabled = true;

    [DebugEntry("Unlimited hearts", 0, Lamp = nameof(HasUnlimitedHearts))]
    public void UnlimitedHearts() => CheatStates.UnlimitedHearts = true;

    [DebugEntry("Win Battle", 0)]
    public void WinBattle()
    {
        var winner = Own;
        if (Get<ITutorialDataProvider>().IsTutorialRunning())
        {
            Get<ITutorialService>().StopTutorial(forceCloseAllRelevantPanels: true);
            Publish(new BattleMessages.PauseBattleMessage(IsPaused: false));
        }
        CheatStates.WinnerId = winner;
    }

    [DebugEntry("Loose Battle", 1)]
    public void LooseBattle() => Publish(new BattleMessages.SurrenderMessage(Frame.Tick, Own));

    [DebugEntry("Kill Boss Own Player", 1)]
    public void KillBossOwnPlayer() => KillBosses(isOwn: true);

    [DebugEntry("Kill Boss Enemy Player", 1)]
    public void KillBossEnemyPlayer() => KillBosses(isOwn: false);

    [DebugEntry("Lose Enemy Heart", 2)]
    public void LoseEnemyHeart() => LoseHeart(Opponent);

    [DebugEntry("GiveMuchMana", 2)]
    public void GiveMuchMana() => OwnPlayer.GetComponent<ManaComponent>()!.Gain(Frame, (Fix64)10000);

    [DebugEntry("Lose Player Heart", 2)]
    public void LosePlayerHeart() => LoseHeart(Own);

    [DebugEntry("Petrify Player Units", 4)]
    public void PetrifyPlayerUnits() => Petrify(Own);

    [DebugEntry("UnPetrify Player Units", 4)]
    public void UnPetrifyPlayerUnits() => UnPetrify(Own);

    [DebugEntry("Petrify Opponent Units", 4)]
    public void PetrifyOpponentUnits() => Petrify(Opponent);

    [DebugEntry("UnPetrify Opponent Units", 4)]
    public void UnPetrifyOpponentUnits() => UnPetrify(Opponent);

    [DebugEntry("Show PowerUps View", 5)]
    public void ShowPowerUpsView() => OfBattle<IUiService>().OpenUi(UiViews.Catalogue.BattlePowerUpsSelectionPanel);

    [DebugEntry("Activate PowerUp", 5)]
    public void ActivatePowerUp() =>
        OfferOnce("PowerUp Selection", powerUps, id => WithBehaviors(id, behaviors => OwnPlayer.AddBehaviors(id, behaviors)));

    /// <summary>Skips to one tick before the end of the wave, so that it ends as usual.</summary>
    [DebugEntry("Set Wave Timer to 0", 6)]
    public void SetWaveTimerToZero() => Frame.Tick = State.GetNormalPhaseEndTick(Battle) - 1;

    [DebugEntry("Frenzy Mode Start", 6)]
    public void FrenzyModeStart() => CheatStates.FrenzyModeActive = true;

    [DebugEntry("Frenzy Mode Stop", 6)]
    public void FrenzyModeStop() => CheatStates.FrenzyModeActive = false;

    [DebugEntry("Frenzy Mode Win", 6)]
    public void FrenzyModeWin()
    {
        var race = State.GetSystemState<FrenzyModeSystemState>();
        Publish(new SimulationMessages.FrenzyModeKillMessage(Own, race.RequiredKills));
        race.GetPlayerSystemState(Own).KillCount = race.RequiredKills;
        race.FrenzyModeWinner = Own;
        CheatStates.FrenzyModeActive = false;
    }

    [DebugEntry("Spawn Mini-Boss", 7)]
    public void SpawnMiniBoss()
    {
        var balancing = OfBattle<IBalancingDataProvider>();
        State.AddEntity(EntityFactory.CreateMonsterEntity(
            Battle, balancing, State.CreateEntityId(Own), Frame.Tick, balancing.Get<MonsterDefinition>("monster_miniBossRegular"),
            position: Fix64.Zero, baseHealth: 5000, baseSpeed: (Fix64)0.001, respawnOnEnemy: true, pathId: 0, originalWave: 0,
            manaOnDeath: true, useHitPointFactor: true));
    }

    [DebugEntry("Use mini-boss spell", 8)]
    public void UseSpell() => WithBehaviors("spell_miniBoss", behaviors => OwnPlayer.AddBehaviors("spell_miniBoss", behaviors));

    [DebugEntry("Use all in spell enemy", 8)]
    public void UseSpellEnemy() => GoAllIn(OtherPlayer);

    [DebugEntry("Use all in spell player", 8)]
    public void UseSpellPlayer() => GoAllIn(OwnPlayer);

    [DebugEntry("Use MiniBoss Spell - Opponent", 20)]
    public void UseMiniBossSpellOpponent() => AskBotFor("spell_miniBoss");

    [DebugEntry("Use Clone Spell - Opponent", 21)]
    public void UseCloningSpellOpponent() => AskBotFor("spell_cloning");

    [DebugEntry("Enable Range Debug Indicator", 22, Lamp = nameof(ShowsRange))]
    public void EnableRangeDebugIndicator() => CheatStates.RangeDebugIndicatorEnabled = !CheatStates.RangeDebugIndicatorEnabled;

    /// <summary>The only way to see the hand at present, as players place no heroes by hand in duels.</summary>
    [DebugEntry("Hint Hand In PvE", 23, Lamp = nameof(ShowsHintHand))]
    public void ToggleHintHandInPvE() => CheatStates.HintHandInPvE = !CheatStates.HintHandInPvE;

    /// <summary>Throws outside a battle, even if some of its services exist there.</summary>
    static T OfBattle<T>() where T : class => AppContext.TryResolve<SimulationController>(out var battle) && battle.MatchInitialized
        ? Get<T>() : throw new NotNowException("no battle is running");

    static void KillBosses(bool isOwn)
    {
        foreach (var boss in State.Monsters.Where(monster => monster.IsBoss && monster.OwnerId == Own == isOwn).Reverse().ToList())
            State.RemoveEntity(boss.EntityId, EntityType.Monster);
    }

    static void LoseHeart(PlayerId player) => State.GetPlayerEntity(player)!.AddModifier(
        new DamageValueModifier(Frame.Tick, EntityId.Invalid, ModifierTag.Damage, Fix64.One, isCritical: false, DamageType.Regular));

    static void Petrify(PlayerId player)
    {
        foreach (var unit in State.Units)
            if (unit.OwnerId == player && !unit.HasModifier(ModifierTag.Petrify))
                unit.AddModifier(new Modifier(Frame.Tick, EntityId.Invalid, ModifierTag.Petrify, "", visualEffect: null, keepOnMerge: false));
    }

    static void UnPetrify(PlayerId player)
    {
        foreach (var unit in State.Units)
            if (unit.OwnerId == player && unit.HasModifier(ModifierTag.Petrify))
                unit.RemoveModifier(ModifierTag.Petrify);
    }

    static void GoAllIn(PlayerEntity player) => WithBehaviors("spell_allIn", behaviors =>
    {
        behaviors.SetEntityData(player.GetEntityData());
        player.AddBehaviors("spell_allIn", behaviors);
    });

    /// <summary>Loads the behaviours first, as a battle has loaded only what its players brought along.</summary>
    static void WithBehaviors(string id, Action<BehaviorList> use)
    {
        if (!new AssetRef(id + BattleAssetsProvider.GraphSuffix).IsValid)
            throw new NotNowException("it has special rules, which only take effect when it is picked");
        OfBattle<ICoroutineService>().StartCoroutine(Load());

        IEnumerator Load()
        {
            yield return Get<IAssetLoader>().LoadAsset<TextAsset>(id + BattleAssetsProvider.GraphSuffix);
            use(Battle.GetBehaviors(id));
        }
    }

    static void SpawnUnit(PlayerId player, int unitIndex)
    {
        if (unitIndex >= Battle.GetMatchContext().GetPlayer(player)!.Deck.Count)
            throw new NotNowException("the deck does not contain this unit");
        Get<SimulationController>().RecordAction(new SpawnSpecificUnitCheatAction(player, Frame.Tick, unitIndex, noCost: true));
    }

    static void AskBotFor(string spellId)
    {
        var bot = OtherPlayer.OwnerId;
        var action = Get<BotActionFactory>().Create<CastSpellAction>(bot, BotPriority);
        action.SpellId = spellId;
        Publish(new BattleMessages.AddBotActionMessage(bot, action));
    }
}
