using Quorvel.Core;

namespace Quorvel.Data.Tests;

public class ResourceTests
{
    readonly PlayerWorld world = new();

    [Theory]
    [InlineData(40, 100L, 100, 100, 60)]
    [InlineData(40, 100L, -70, 0, -40)]
    [InlineData(120, 100L, 1, 100, -20)] // The cap was lowered.
    [InlineData(20_000_001, null, -20_000_001, 0, -20_000_001)]
    [InlineData(0, null, 16_777_217, 16_777_217, 16_777_217)]
    [InlineData(long.MaxValue - 1, null, long.MaxValue, long.MaxValue, 1)]
    [InlineData(5, null, long.MinValue, 0, -5)]
    public void Changes_are_exact_and_keep_the_amount_between_0_and_the_cap(long owned, long? cap, long change, long expected, long applied)
    {
        world.Define("gold", cap is { } max ? [new CappingTrait(0, max)] : []);
        world.Own("gold", owned);

        world.ResourceService.ModifyResource("gold", change, source: ResourceUpdateSource.Production);

        Assert.Equal(expected, world.Resources.GetResourceAmount("gold"));
        var message = world.LastMessage<ResourceMessages.ResourceUpdatedMessage>();
        Assert.Equal((expected, applied, ResourceUpdateSource.Production), (message.Resource.Amount, message.ChangeAmount, message.Source));
    }

    [Fact]
    public void A_record_can_set_an_amount_above_the_cap()
    {
        var gold = world.Define("gold", new CappingTrait(0, 100));
        world.Own("gold", 100);

        world.ResourceService.UpdateResource(new ResourceVO(gold, 150));

        Assert.Equal(150, world.Resources.GetResourceAmount("gold"));
        Assert.Equal(50, world.LastMessage<ResourceMessages.ResourceUpdatedMessage>().ChangeAmount);
    }

    [Fact]
    public void Raising_a_limit_increases_the_capacity_for_its_resources()
    {
        var limit = world.Definitions.GetOrCreate<DynamicLimitDefinition>("LimitTradingGoods");
        limit.InitialMax = 10;
        world.Define("wood", new DynamicLimitTrait(limit));
        world.Own("wood", 8);
        Assert.False(world.Resources.HasEnoughCapacity("wood", 3));

        world.LimitService.IncreaseLimit(LimitType.LimitTradingGoods, 5, 0);

        Assert.True(world.Resources.HasEnoughCapacity("wood", 7));
        Assert.False(world.Resources.HasEnoughCapacity("wood", 8));
        Assert.Single(world.Messages.OfType<ResourceMessages.ResourceCapacityUpdatedMessage>());
    }

    [Fact]
    public void The_first_card_is_consumed_to_unlock_its_unit()
    {
        var units = new UnitCollection();
        world.TraitHandlers.Add(new UnitCardResourceTraitHandler(units, units, world.Hub));
        var archer = world.Definitions.GetOrCreate<UnitDefinition>("unit_archer");
        archer.Update(default, default, default, "", "", true, world.Define("unit_archer", new UnitCardResourceTrait(archer)), [], [], []);

        // Subscribers may change the unit's cards as soon as it is unlocked.
        world.Hub.Subscribe<UnitMessages.UnitUnlockedMessage>(message => world.ResourceService.ModifyResource(message.UnitDefinition.UpgradeResource!, 10), this);

        world.ResourceService.ModifyResource("unit_archer", 1);
        Assert.Equal(10, world.Resources.GetResourceAmount("unit_archer"));

        world.ResourceService.ModifyResource("unit_archer", 3);
        Assert.Equal(13, world.Resources.GetResourceAmount("unit_archer"));
    }

    [Fact]
    public void A_new_unit_is_recognised_after_its_cards_have_been_granted()
    {
        var units = new UnitCollection();
        world.TraitHandlers.Add(new UnitCardResourceTraitHandler(units, units, world.Hub));
        var archer = world.Definitions.GetOrCreate<UnitDefinition>("unit_archer");
        var cards = new ResourceReward(world.Define("unit_archer", new UnitCardResourceTrait(archer)), 3, default);

        world.ResourceService.ModifyResource(cards.GetResourceVO());
        Assert.True(RewardHelpers.IsNewUnit(world.Resources, cards, out var unit));
        Assert.Same(archer, unit);

        // A unit isn't new to a player who has spent all of its cards.
        world.ResourceService.ModifyResource("unit_archer", -2);
        world.ResourceService.ModifyResource(cards.GetResourceVO());
        Assert.False(RewardHelpers.IsNewUnit(world.Resources, cards));
        Assert.False(RewardHelpers.IsUnitReward(new ResourceReward(world.Define("gold"), 3, default)));
        Assert.False(RewardHelpers.IsUnitReward(null));
    }

    [Theory]
    [InlineData(false, 40)]
    [InlineData(true, 60)]
    public void A_period_interrupted_at_the_maximum_continues_or_starts_again(bool isReset, double secondsToNextGain)
    {
        world.Define("energy", new RegeneratingTrait(10, 2, isReset, TimeSpan.FromSeconds(60)));
        world.Own("energy", 7, new RegeneratingTraitData());

        world.Wait(20);
        world.ResourceService.ModifyResource("energy", 3);
        Assert.Null(world.Resources.GetNextResourceUpdateTime("energy"));

        world.Wait(600);
        world.ResourceService.ModifyResource("energy", -5);
        world.Wait(secondsToNextGain - 1);
        Assert.Equal(5, world.Resources.GetResourceAmount("energy"));
        world.Wait(1);
        Assert.Equal(7, world.Resources.GetResourceAmount("energy"));
    }

    [Fact]
    public void Regeneration_adds_all_whole_periods_and_keeps_the_remaining_time()
    {
        world.Define("energy", new RegeneratingTrait(100, 2, false, TimeSpan.FromSeconds(60)));
        world.Own("energy", 1, new RegeneratingTraitData());
        Assert.Equal(
            [world.UtcNow.AddMinutes(1), world.UtcNow.AddMinutes(50)],
            [world.Resources.GetNextResourceUpdateTime("energy"), world.Resources.GetRegeneratingResourceFullTime("energy")]);

        world.Wait(3.5 * 60);
        Assert.Equal(7, world.Resources.GetResourceAmount("energy"));
        world.Wait(30);
        Assert.Equal(9, world.Resources.GetResourceAmount("energy"));
        world.Wait(100 * 60);
        Assert.Equal(100, world.Resources.GetResourceAmount("energy"));
        Assert.Null(world.Resources.GetRegeneratingResourceFullTime("energy"));
    }

    [Fact]
    public void A_purchase_costs_as_much_as_it_adds()
    {
        world.Define("gold", new ConversionTrait("premium"));
        world.Define("elixir", new ConversionTrait("premium"));
        var stone = world.Define("stone");
        world.Own("premium", 20_000_000);
        var wanted = new List<ResourceVO>
        {
            new(world.Define("gold", new ConversionTrait("premium")), 16_777_217),
            new(stone, 5),
            new(world.Definitions.Get<ResourceDefinition>("elixir"), 50)
        };

        Assert.Equal(-16_777_267, world.Resources.CalculateResourceBuy(wanted, "premium")?.Amount);
        Assert.Null(world.Resources.CalculateResourceBuy(wanted, "elixir"));

        world.ResourceService.BuyResources(wanted, "premium");

        Assert.Equal(["gold", "premium", "elixir"], world.Messages.OfType<ResourceMessages.ResourceUpdatedMessage>().Select(message => message.Resource.DefinitionId));
        Assert.Equal(
            [16_777_217, 20_000_000 - 16_777_267, 50, 0],
            new[] { "gold", "premium", "elixir", "stone" }.Select(world.Resources.GetResourceAmount));
    }

    [Fact]
    public void Placeholders_are_replaced_with_the_players_own_goods()
    {
        var placeholder = ResourcesDataProvider.GetDynamicGoodDefinitionId("bronze", 2);
        world.Players.Players[world.Players.OwnPlayerId].PlayerSpecific.Goods[placeholder] = "copper";
        var costs = new List<ResourceVO> { new(world.Define(placeholder), 7), new(world.Define("gold"), 1) };

        Assert.Equal([new ResourceVO(world.Define("copper"), 7), costs[1]], world.Resources.ResolveDynamicResource(costs));
        Assert.DoesNotContain(world.Resources.GetAllDefinitions(), definition => definition.DefinitionId == placeholder);
    }

    [Fact]
    public void Payments_subtract_and_refunds_add_regardless_of_the_costs_sign()
    {
        var costs = new CostDataProvider(new Lazy<IReadOnlyList<ICostHandler>>([new ResourceCostHandler(world.ResourceService, world.Resources)]));
        var cashier = new CostService(costs);
        var gold = world.Define("gold", new ConversionTrait("premium"));
        world.Own("gold", 130);

        cashier.PayCost(new ResourceVO(gold, 50), ResourceUpdateSource.Undefined);
        cashier.PayCost(new ResourceVO(gold, -50), ResourceUpdateSource.Undefined);
        Assert.Equal(30, costs.GetOwnedAmount(new ResourceVO(gold)));
        Assert.Equal([new ResourceVO(gold, -20)], costs.GetMissingCosts([new ResourceVO(gold, 50), new ResourceVO(gold, -30)]));
        Assert.Equal(-50, costs.CalculatePremiumCost([new ResourceVO(gold, 50)]));
        Assert.False(costs.IsAffordable([new ResourceVO(gold, 30), new ResourceVO(gold, -31)]));
        Assert.True(costs.IsAffordable([]));

        cashier.RefundCost(new ResourceVO(gold, -100), ResourceUpdateSource.Undefined);
        Assert.Equal(130, world.Resources.GetResourceAmount(gold));
    }

    [Fact]
    public void Only_one_handler_can_be_added_for_a_type_of_cost()
    {
        var handler = new ResourceCostHandler(world.ResourceService, world.Resources);
        var costs = new CostDataProvider(new Lazy<IReadOnlyList<ICostHandler>>([]));

        costs.AddCostHandler(handler);

        Assert.Same(handler, costs.GetCostHandler(typeof(ResourceVO)));
        Assert.Throws<ArgumentException>(() => costs.AddCostHandler(handler));
    }

    [Fact]
    public void The_players_amounts_are_corrected_to_those_of_the_server()
    {
        using var log = new LogRecorder();
        var detection = new ResourceOutOfSyncDetectionService(world.ResourcesModel, world.ResourceService);
        var gold = world.Define("gold");
        world.Own("gold", 80);

        detection.AddResourcePush(new ResourceVO(gold, 100));
        detection.AddResourcePush(new ResourceVO(gold, 80));
        detection.OnRequestQueueCompleted();
        Assert.Silent(log.Lines);

        detection.AddResourcePush(new ResourceVO(gold, 130));
        detection.OnRequestQueueCompleted("shop", "castle");
        Assert.Equal(130, world.Resources.GetResourceAmount(gold));
        Assert.Equal(
            [
                "Warning Game_Error: Detected out of sync resource 'gold'. FE=80, BE=130 (-50). Requested Endpoints:\n- shop\n- castle",
                "Error Game_Error: Resources out of sync",
            ],
            log.Lines);
    }

    /// <summary>Only supports what is needed for cards to unlock units.</summary>
    sealed class UnitCollection : IUnitsDataProvider, IUnitsService
    {
        readonly HashSet<UnitDefinition> units = [];

        public bool HasUnit(UnitDefinition definition) => units.Contains(definition);
        public void AddUnit(UnitDefinition definition) => units.Add(definition);

        public bool HasUnit(string unitDefinitionId) => throw new NotSupportedException();
        public UnitVO GetUnit(UnitDefinition definition) => throw new NotSupportedException();
        public UnitVO GetUnit(string unitDefinitionId) => throw new NotSupportedException();
        public List<UnitVO> GetUnitsInInventory() => throw new NotSupportedException();
        public long GetRequiredCardsAmountForNextLevel(UnitRarity rarity, int unitLevel) => throw new NotSupportedException();
        public long GetRequiredCardsAmountForNextLevel(UnitDefinition definition) => throw new NotSupportedException();
        public long GetRequiredGoldAmountForNextLevel(UnitRarity rarity, int unitLevel) => throw new NotSupportedException();
        public UnitEconomyDefinition GetEconomyDefinition(UnitRarity rarity) => throw new NotSupportedException();
        public Fix64 GetCriticalDamageAmount() => throw new NotSupportedException();
        public float? GetCriticalDamageFactorIncreaseStep(UnitRarity rarity, int unitLevel) => throw new NotSupportedException();
        public List<UnitDefinition> GetUnlockedUnits() => throw new NotSupportedException();
        public List<UnitDefinition> GetUnlockedUnits(UnitRarity rarity) => throw new NotSupportedException();
        public void AddOrUpdateUnit(UnitDefinition definition, int level) => throw new NotSupportedException();
        public UnitVO UpgradeUnit(UnitDefinition definition) => throw new NotSupportedException();
    }
}
