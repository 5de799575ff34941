using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records.Tests;

public sealed class GameDesignTests : IDisposable
{
    readonly string dataPath = Directory.CreateTempSubdirectory("quorvel-records").FullName;
    readonly GameDefinitionModel definitions = new();
    readonly GameDesignResponseProtoHandler handler;

    public GameDesignTests()
    {
        var cache = new CacheDataProvider(dataPath, "1.0");
        cache.Initialize();
        _ = new GameDesignCacheHandler(cache);
        var hub = new MessageHubService(new CoreMessageHubMainChannel());
        handler = new GameDesignResponseProtoHandler(
            HeadlessGameDesign.CreateConverters(definitions), new GameDefinitionService(definitions, hub), cache);
    }

    public void Dispose() => Directory.Delete(dataPath, recursive: true);

    static PackedDto Pack(NakamaDto record) => DataMapper.Pack(record);

    static PackedDto Pack(string typeUid, string data) => new() { typeUid = typeUid, data = data };

    Task Take(params PackedDto[] content) => handler.Handle(new GameDesignResponse { Checksum = "1", Content = [.. content] }, false);

    [Fact]
    public async Task Records_may_come_in_any_order_and_repeatedly()
    {
        var unit = new UnitDefinitionDto { Id = "unit_archer", UpgradeResource = "cards" };
        var cards =
            new ResourceDefinitionDto { Id = "cards", Traits = [Pack(new UnitCardResourceTraitDto { UnitDefinitionId = "unit_archer" })] };
        await Take(Pack(unit), Pack(cards));

        var archer = definitions.Get<UnitDefinition>("unit_archer");
        Assert.Same(definitions.Get<ResourceDefinition>("cards"), archer.UpgradeResource);
        Assert.Same(archer, archer.UpgradeResource!.GetTrait<UnitCardResourceTrait>()!.UnitDefinition);

        await Take(Pack(new UnitDefinitionDto { Id = "unit_archer", UpgradeResource = "cards", Faction = "garden" }));
        Assert.Same(archer, definitions.Get<UnitDefinition>("unit_archer"));
        Assert.Equal("garden", archer.Faction);
    }

    sealed class Spoons : ITraitConverter
    {
        public void ProvideConverters(Dictionary<Type, TraitConverter> converters)
        {
            converters.Set<CappingTraitDto>(record => new CappingTrait(record.Min, 2 * record.Max));
            converters.Set<GoodBuildingTraitDto>(_ => new NotSmallerZeroTrait());
        }
    }

    [Fact]
    public void Features_can_add_traits_and_replace_common_ones()
    {
        var converter = new ResourcesConverterService(definitions, [new Spoons()]);
        Assert.Equal(
            [new CappingTrait(1, 10), new NotSmallerZeroTrait(), new PremiumTrait()],
            converter.ConvertTraits([Pack(new CappingTraitDto { Min = 1, Max = 5 }), Pack(new GoodBuildingTraitDto()), Pack(new PremiumTraitDto())]));
    }

    [Fact]
    public async Task A_faulty_record_is_left_out_without_affecting_others()
    {
        using var log = new LogRecorder();
        var gold = Pack(new ResourceRewardDto { Resource = "gold", Amount = 5 });
        var nothing = Pack(new IncreaseLimitRewardDto());
        await Take(
            null!,
            Pack("CastleDto", "{}"),
            Pack("ResourceDefinitionDto", """{"Id":"torn","Tra"""),
            Pack("ResourceDefinitionDto", "{}"),
            Pack(
                "ResourceDefinitionDto",
                """{"Id":"gold","Traits":[{"typeUid":"SpellTraitDto","data":"{}"},{"typeUid":"PremiumTraitDto","data":"{}"}]}"""),
            Pack(new MonsterDefinitionDto { Id = "twice", Variables = [new() { Name = "a" }, new() { Name = "a" }] }),
            Pack(new WaveDefinitionDto { Id = "wave", Increments = [new() { OriginalSpawnId = "monster_nobody" }] }),
            Pack(new RewardDefinitionDto { Id = "reward", Reward = Pack(new RandomRewardDto { Rewards = [nothing, gold], Weights = [9, 1] }) }),
            Pack(new ConstantsDefinitionDto { Id = "half" }),
            Pack(new ConstantsDefinitionDto { Id = "first", PlayerName = new() { MaxLength = 14 }, Crm = new() }),
            Pack(new ConstantsDefinitionDto { Id = "second", PlayerName = new(), Crm = new() }));

        Assert.Equal(["gold"], definitions.GetAllDefinitionIds<ResourceDefinition>());
        Assert.IsType<PremiumTrait>(Assert.Single(definitions.Get<ResourceDefinition>("gold").Traits));
        Assert.Empty(definitions.GetAll<MonsterDefinition>());
        Assert.True(definitions.Exists<WaveDefinition>("wave"));
        var (reward, chance) =
            Assert.Single(((RandomReward)definitions.Get<RewardDefinition>("reward").GetReward()!).GetRewardsWithChances());
        Assert.Equal((5, 100), (((ResourceReward)reward).Amount, chance));
        Assert.Equal("first", definitions.Constants?.DefinitionId);

        foreach (var fault in new[] { "content entry", "CastleDto", "torn", "SpellTraitDto", "twice", "monster_nobody", "IncreaseLimitRewardDto", "half" })
            Assert.Contains(log.Lines, line => line.Contains(fault));
    }

    [Fact]
    public async Task A_response_without_content_loads_the_cached_one()
    {
        await Take(Pack(new KitchenStageDefinitionDto { Id = "KitchenStage1", TrophiesUnlock = 60 }));
        definitions.Get<KitchenStageDefinition>("KitchenStage1").Update(0);
        await Take();
        Assert.Equal(60, definitions.Get<KitchenStageDefinition>("KitchenStage1").UnlockTrophies);
    }
}
