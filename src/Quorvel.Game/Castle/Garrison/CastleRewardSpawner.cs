using System.Collections;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Garrison;

/// <summary>Shows what the garrison has made: whenever a pest has fallen, the new goods jump out of the larder onto their piles.</summary>
sealed class CastleRewardSpawner : CastleWorldSpaceButton
{
    const string Item = "CastleResourceView";

    // The piles carry the same ids.
    static readonly TargetId
        GoldTarget = new(300, 30), ElixirTarget = new(410, 40), WoodTarget = new(500, 50), PremiumTarget = new(600, 60),
        CardRewardCommonTarget = new(700, 70), CardRewardRareTarget = new(800, 80), FallbackTarget = new(123, 96);

    /// <summary>How much of each reward the castle shows already, by reward id.</summary>
    readonly Dictionary<string, long> droppedRewards = [];
    readonly Dictionary<TargetId, int> flyingItemPerTarget = [];
    readonly Dictionary<TargetId, CastleResourceTarget?> flyingItemTargets = [];

    /// <summary>Where collected goods without a pile begin their flight to the top bar.</summary>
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

    /// <summary>The goods fly off when their heaps burst. A player who leaves the castle before that gets them all the same.</summary>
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

    /// <summary>For whoever writes the garrison's goods: there is no pile for these.</summary>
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
        // A few at a time say it all; the others lie on their pile at once.
        bool isFirst = !flyingItemPerTarget.TryGetValue(target, out int flying);
        finishAtOnce |= flying > maxFlyingResourcesAmount;
        if (pool.Get(Item, Transform) is not { } item)
            return;
        // The very first is free: the limit is a matter of looks, not of numbers.
        flyingItemPerTarget[target] = isFirst ? 0 : flying + 1;
        item.Get<CastleRewardView>()!.Show(reward);
        item.TargetId = target;
        item.Transform.Position = Transform.Position;
        item.OnFinishFn = (_, _) => flyingItemPerTarget[target]--;
        item.Play();
        if (!finishAtOnce)
            return;
        // An item shows its last picture one update after its time is up.
        item.UpdateAnimation(float.MaxValue);
        item.UpdateAnimation(0);
    }
}

/// <summary>One good on its way from the larder to its pile.</summary>
sealed class CastleRewardView : Component
{
    [Authored] SpriteRenderer picture = null!;

    [Inject] readonly CollectableLooks looks = null!;

    public void Show(IReward reward) => picture.Sprite = looks.GetRewardIcon(reward);
}
