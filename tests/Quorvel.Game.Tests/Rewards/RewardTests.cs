using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Records;
using Quorvel.Rewards;
using Quorvel.Spells;
using Quorvel.Ui;

namespace Quorvel.Tests.Rewards;

public sealed class RewardTests : MainScene
{
    static IGameDefinitionDataProvider Definitions => Resolve<IGameDefinitionDataProvider>();

    static ResourceReward Goods(string id, long amount) => new(Definitions.Get<ResourceDefinition>(id), amount, new(id, null, null));

    static RandomReward OneOf(string id, params IReward[] rewards) => new([.. rewards.Select(_ => 1)], [.. rewards], new(id, null, null));

    static List<IReward> Gain(ISeedProvider? source, params IReward[] rewards) => Resolve<IRewardService>().GainRewards(rewards, source, null);

    static string Describe(IEnumerable<IReward> rewards) =>
        string.Join(' ', rewards.Cast<ResourceReward>().Select(reward => $"{reward.Resource.DefinitionId}:{reward.Amount}"));

    sealed record Source(long Seed) : ISeedProvider
    {
        public long GetRandomSeed() => Seed;
    }

    [Fact]
    public void A_chest_with_the_same_seed_always_contains_the_same_rewards()
    {
        var basket = new LootContainerReward(
            [Goods("gold", 10), OneOf("outer", Goods("wood", 1), OneOf("inner", Goods("elixir", 2), new RandomCardReward(UnitRarity.Common, 3, new("cards", null, null))))],
            new("basket", null, null));
        var changes = new List<ResourceMessages.ResourceUpdatedMessage>();
        Resolve<IMessageHubService>().Subscribe<ResourceMessages.ResourceUpdatedMessage>(changes.Add, this);

        var contents = Enumerable.Range(0, 60).Select(seed => Describe(Gain(new Source(seed * 7919), basket))).ToList();

        Assert.Equal(contents, Enumerable.Range(0, 60).Select(seed => Describe(Gain(new Source(seed * 7919), basket))));
        Assert.All(contents, content => Assert.StartsWith("gold:10 ", content));
        Assert.Contains("gold:10 wood:1", contents);
        Assert.Contains("gold:10 elixir:2", contents);
        Assert.Contains(contents, content => content.StartsWith("gold:10 unit_", StringComparison.Ordinal) && content.EndsWith(":3", StringComparison.Ordinal));
        Assert.All(changes, change => Assert.Equal(
            change.Resource.DefinitionId == "gold" ? ResourceUpdateSource.LootContainer : ResourceUpdateSource.Undefined, change.Source));
    }

    [Fact]
    public void Invalid_random_rewards_are_skipped()
    {
        var unweighed = new RandomReward([1], [Goods("wood", 1), Goods("wood", 2)], default);
        var gained = Gain(null, OneOf("empty"), unweighed, new RandomCardReward((UnitRarity)9, 1, default), Goods("gold", 5));

        Assert.Equal("gold:5", Describe(gained));
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void A_random_reward_with_one_option_looks_like_that_option()
    {
        var looks = Resolve<CollectableLooks>();
        var gold = Goods("gold", 5);

        Assert.Equal(looks.Of(gold), looks.Of(OneOf("sure", gold)));
        Assert.NotEqual(looks.Of(gold), looks.Of(OneOf("surprise", gold, Goods("wood", 1))));
    }

    [Fact]
    public void A_spell_reward_has_the_colour_of_the_spells_rarity()
    {
        var looks = Resolve<CollectableLooks>();
        Assert.All(
            Definitions.GetAll<SpellDefinition>(),
            spell => Assert.Equal(spell.SpellRarity.ToString(), looks.Of(new UnlockSpellReward(spell, default)).Worth.ToString()));
    }

    /// <summary>Fails for new reward types until they are added here, and to <see cref="CollectableLooks"/>.</summary>
    [Fact]
    public void Every_reward_type_has_an_icon_and_a_name()
    {
        var gold = Goods("gold", 5);
        IReward[] all =
        [
            gold,
            new SpellReward(Definitions.GetAll<SpellDefinition>().First(), 2, default),
            new RandomCardReward(UnitRarity.Rare, 3, default),
            OneOf("luck", gold, Goods("wood", 1)),
            new LootContainerReward([gold], new("silverChest", null, "silverChest")),
            new UnlockFeatureReward(UnlockableFeatureConstant.Quests, default),
            new ActivateShopOfferReward("ShopPackage_CoinPackage_1", default, 1, default),
            new UnlockSpellReward(Definitions.GetAll<SpellDefinition>().First(), default),
            new UnlockRoomReward(Definitions.GetAll<RoomDefinition>().First(), default),
            new UnlockQuestTypeReward(null, default),
            new UnlockPowerUpReward(Definitions.GetAll<PowerUpDefinition>().First(), default),
            new UnlockMilestoneReward("arena_2", default),
            new InventoryItemReward(new("feast"), 1, default),
        ];
        var kinds = typeof(IReward).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(IReward)) && !type.IsAbstract);
        Assert.Equal(kinds.Select(kind => kind.Name).Order(), all.Select(reward => reward.GetType().Name).Order());

        var icons = Resolve<IconFactory>();
        SpriteCategories[] pictures =
        [
            SpriteCategories.Resources, SpriteCategories.Arena, SpriteCategories.Features, SpriteCategories.LootContainer, SpriteCategories.Shared,
            SpriteCategories.PowerUps, SpriteCategories.Spells,
        ];
        Game.Do(() => Array.ForEach(pictures, category => Resolve<ICoroutineService>().StartCoroutine(icons.PreloadIconsOfType(category))));
        Game.RunUntil(() => Array.TrueForAll(pictures, category => icons.GetSpriteCount(category) > 0), 30);
        var looks = Resolve<CollectableLooks>();
        Assert.All(all, reward =>
        {
            var look = looks.Of(reward);
            Assert.NotEqual("", look.Title);
            // Only a server grants these, and provides their icons.
            if (reward is not (InventoryItemReward or UnlockFeatureReward))
                Assert.NotNull(look.Icon);
        });
    }

    [Fact]
    public void The_first_card_of_a_unit_adds_it_to_the_deck()
    {
        var cards = Goods("unit_poisoner", 3);
        var resources = Resolve<IResourcesDataProvider>();

        Gain(null, cards);
        Assert.True(RewardHelpers.IsNewUnit(resources, cards));
        Assert.Equal(2, resources.GetResourceAmount("unit_poisoner"));
        Assert.Contains(Definitions.Get<UnitDefinition>("unit_poisoner"), Resolve<IDeckDataProvider>().GetDeck().GetOccupiedSlots());

        Gain(null, cards);
        Assert.False(RewardHelpers.IsNewUnit(resources, cards));
        Assert.Equal(5, resources.GetResourceAmount("unit_poisoner"));
    }

    [Fact]
    public void Spells_start_with_no_stock_and_rewards_add_the_given_amount()
    {
        var spells = Definitions.GetAll<SpellDefinition>().ToList();
        var loadout = Resolve<ISpellDataProvider>();
        Assert.All(spells, spell => Assert.Equal(0, loadout.GetAvailableAmount(spell)));

        Gain(null, new SpellReward(spells[0], 5, default));
        Assert.Equal(5, loadout.GetAvailableAmount(spells[0]));
    }

    public static TheoryData<string, bool, string?, string, string?> Reports => new()
    {
        // Feature, from a server, source, rewards → expected presentation
        { "shop", true, null, "gold", null },
        { "shop", false, null, "gold", "None gold" },
        { "quest", false, null, "gold", null },
        { "quest", false, null, "gold wood", "None gold wood" },
        { "task_pool", false, null, "gold wood", null },
        { "gift", true, "friend", "gold", "None gold" },
        { "gift", false, null, "luck", "DefaultChest luck" },
        { "gift", true, null, "luck", "DefaultChest gold" },
    };

    [Theory, MemberData(nameof(Reports))]
    public void Rewards_are_published_for_presentation_unless_their_feature_shows_them(string feature, bool fromServer, string? source, string rewards, string? shown)
    {
        string? seen = null;
        Resolve<IMessageHubService>().Subscribe<RewardMessages.ShowReceivedRewards>(
            message => seen = $"{message.RewardChestAnimation} {string.Join(' ', message.Rewards.Select(reward => reward.GetRewardId()))}", this);

        IReward[] given = [.. rewards.Split(' ').Select(id => id == "luck" ? (IReward)OneOf("luck", Goods("gold", 1)) : Goods(id, 1))];
        Resolve<IReceivedRewardService>().HandleReceivedRewards(feature, given, fromServer, null, source);

        Assert.Equal(shown, seen);
    }

    [Fact]
    public void A_different_draw_by_the_server_is_reported()
    {
        var luck = OneOf("luck", Goods("gold", 1), Goods("wood", 1));
        long seed = Resolve<IRewardDataProvider>().PickRewards(luck, new Source(5)).PickedRewards.Single().MergedSeed!.Seed;
        var detection = Resolve<RewardOutOfSyncDetectionService>();

        Compare(seed);
        Assert.Silent(Game.Errors);
        Compare(seed + 1);
        Assert.Single(Game.Errors);

        void Compare(long serverSeed)
        {
            Gain(new Source(5), luck);
            detection.AddRewardsReceivedResponse(new RewardsReceivedResponse
            {
                Rewards = [new() { Parents = [new() { RewardId = "luck", SeedInfo = new() { Seed = serverSeed } }] }],
            });
            detection.OnRequestQueueCompleted();
        }
    }

    [Fact]
    public void Reward_lists_merge_equal_rewards()
    {
        var rewards = Resolve<IRewardDataProvider>();
        IReward gold = Goods("gold", 1), basket = new LootContainerReward([gold, gold], new("basket", null, null));

        Assert.Equal([gold], rewards.CalculateDifference([gold, null, gold], [gold]));
        Assert.Equal("gold:3", Describe(rewards.GetSummarizedRewards(rewards.Unpack([basket, gold]))));
        Assert.Equal([(gold, 70), (basket, 30)], rewards.MergeRewardsWithChancesForDisplay([(gold, 50), (basket, 30), (Goods("gold", 1), 20)]));
    }
}
