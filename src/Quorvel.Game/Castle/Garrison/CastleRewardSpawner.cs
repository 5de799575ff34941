using System.Collections;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Garrison;

/// <summary>Visualizes the garrison's production: when a monster dies, newly produced rewards fly from the larder to their piles.</summary>
sealed class CastleRewardSpawner : CastleWorldSpaceButton
{
    const string Item = "CastleResourceView";

    // Must match the target IDs of the piles.
    static readonly TargetId
        GoldTarget = new(300, 30), ElixirTarget = new(410, 40), WoodTarget = new(500, 50), PremiumTarget = new(600, 60),
        CardRewardCommonTarget = new(700, 70), CardRewardRareTarget = new(800, 80), FallbackTarget = new(123, 96);

    /// <summary>The amount of each reward already shown in the castle, by reward ID.</summary>
    readonly Dictionary<string, long> droppedRewards = [];
    readonly Dictionary<TargetId, int> flyingItemPerTarget = [];
    readonly Dictionary<TargetId, CastleResourceTarget?> flyingItemTargets = [];

    /// <summary>Where the flight of collected rewards without a pile starts.</summary>
    [Authored] Transform collectPosition = null!;
    [Authored] SceneObject isFullIndicator = null!, fullVfx = null!;
    [Authored] int maxFlyingResourcesAmount = 5;

    [Inject] readonly IGarrisonService garrisonService = null!;
    [Inject] readonly IGarrisonDataProvider garrison = null!;
    [Inject] readonly CastleCamera castleCamera = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IItemAnimationObjectPool pool = null!;

    protected override void OnStart()
    {
        CheckForNewRewards(finishAtOnce: true);
        MessageHub.Subscribe<CastleMessages.MonsterDied>(_ => CheckForNewRewards(finishAtOnce: false), this);
        MessageHub.Subscribe<CastleMessages.ResourceCollectRequested>(_ => StartRoutine(Collect()), this);
    }

    protected override void OnDestroyed() => MessageHub.UnsubscribeAll(this);

    public override bool OnPressed()
    {
        ui.OpenUi(UiViews.Catalogue.GarrisonProductionPopup);
        return true;
    }

    /// <summary>Collects the rewards when the piles burst, or at once if the player leaves the castle before.</summary>
    IEnumerator Collect()
    {
        try
        {
            yield return Wait.Seconds(CastleResourceTarget.SecondsToBurst);
        }
        finally
        {
            garrisonService.CollectProduction(IsActiveAndEnabled ? GetOrigin : null);
        }
        UpdateFullIndicator();
        droppedRewards.Clear();
    }

    FlyingResourceOrigin GetOrigin(IReward reward) =>
        new(FindPile(GetTarget(reward))?.Middle ?? collectPosition.Position, castleCamera.EngineCamera);

    void UpdateFullIndicator()
    {
        bool isFull = garrison.IsStashFull();
        isFullIndicator.SetActive(isFull);
        fullVfx.SetActive(isFull);
        if (isFull)
            MessageHub.Publish(new CastleMessages.ResourceStorageFull());
    }

    void CheckForNewRewards(bool finishAtOnce)
    {
        foreach (var reward in garrisonService.GetCurrentProducedRewards())
        {
            string id = reward.GetRewardId() ?? "";
            long shown = droppedRewards.GetValueOrDefault(id), made = (reward as QuantifiableReward)?.Amount ?? 1;
            droppedRewards[id] = Math.Max(shown, made);
            var target = GetTarget(reward);
            if (target == FallbackTarget && shown == 0)
                CoreLogger.Warning(LoggerGame.Game_Rewards, $"Resource {GetName(reward)} is not supported");
            for (long i = shown; i < made && !IsFull(target); i++)
                Send(reward, target, finishAtOnce);
        }
        UpdateFullIndicator();
    }

    static TargetId GetTarget(IReward reward) => reward switch
    {
        ResourceReward { Resource.DefinitionId: ResourceIds.Gold } => GoldTarget,
        ResourceReward { Resource.DefinitionId: "elixir" } => ElixirTarget,
        ResourceReward { Resource.DefinitionId: "wood" } => WoodTarget,
        ResourceReward { Resource.DefinitionId: ResourceIds.Premium } => PremiumTarget,
        RandomCardReward { Rarity: UnitRarity.Common } => CardRewardCommonTarget,
        RandomCardReward { Rarity: UnitRarity.Rare } => CardRewardRareTarget,
        _ => FallbackTarget,
    };

    /// <summary>The name for the log message about a reward without a pile.</summary>
    static string GetName(IReward reward) => reward switch
    {
        ResourceReward resource => resource.Resource.DefinitionId,
        RandomCardReward cards => cards.Rarity.ToString(),
        _ => reward.GetType().Name,
    };

    bool IsFull(TargetId target) => FindPile(target) is { Full: true };

    CastleResourceTarget? FindPile(TargetId target)
    {
        if (!flyingItemTargets.TryGetValue(target, out var pile))
            flyingItemTargets.Add(target, pile = TargetManager.FindTarget(target)?.Get<CastleResourceTarget>());
        return pile;
    }

    void Send(IReward reward, TargetId target, bool finishAtOnce)
    {
        // Limit the number of flying items; any others appear on their pile immediately.
        bool isFirst = !flyingItemPerTarget.TryGetValue(target, out int flying);
        finishAtOnce |= flying > maxFlyingResourcesAmount;
        if (pool.Get(Item, Transform) is not { } item)
            return;
        // The first item doesn't count; the limit is only visual, so it needn't be exact.
        flyingItemPerTarget[target] = isFirst ? 0 : flying + 1;
        item.Get<CastleRewardView>()!.Show(reward);
        item.TargetId = target;
        item.Transform.Position = Transform.Position;
        item.OnFinishFn = (_, _) => flyingItemPerTarget[target]--;
        item.Play();
        if (!finishAtOnce)
            return;
        // An animation shows its final state one update after its end.
        item.UpdateAnimation(float.MaxValue);
        item.UpdateAnimation(0);
    }
}

/// <summary>A reward flying from the larder to its pile.</summary>
sealed class CastleRewardView : Component
{
    [Authored] SpriteRenderer picture = null!;

    [Inject] readonly CollectableLooks looks = null!;

    public void Show(IReward reward) => picture.Sprite = looks.GetRewardIcon(reward);
}
