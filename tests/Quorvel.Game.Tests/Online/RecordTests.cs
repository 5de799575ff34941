using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Flags;
using Quorvel.Localization;
using Quorvel.Online;
using Quorvel.Records;
using Quorvel.Shop;
using Quorvel.Tutorials;

namespace Quorvel.Tests.Online;

/// <summary>Tests how the server's messages change the state.</summary>
public sealed class RecordTests : OnlineGame
{
    readonly List<IMessage> published = [];

    T? LastPublished<T>() where T : class, IMessage => published.OfType<T>().LastOrDefault();

    [Fact]
    public void Each_message_updates_its_part_of_the_state()
    {
        var network = Resolve<NetworkModel>();
        network.SelectServer("127.0.0.1", "local", isProductionEnv: false, isLocalEnv: true);
        Hub.WatchAll(published.Add, this);
        var clock = Resolve<IDateTimeProvider>();
        var cache = Resolve<ICacheDataProvider>();
        Resolve<ITutorialService>().SetTutorialFinished(Simulation.TutorialKeys.PowerUpsTutorial, false);
        var splitwell = Resolve<ISplitwellService>();
        List<LocaTranslationDto> texts = [new() { Key = "Base.Generic.Ok", Values = ["Yum"] }];

        (NakamaMessage Record, Func<object?> State, object? Expected)[] cases =
        [
            (new StartupResponse { ServerVersion = "1.7", ServerTime = new(2031, 5, 1, 0, 0, 0, DateTimeKind.Utc) },
             () => (network.SelectedServer!.Version, clock.UtcNow.Date),
             ("1.7", new DateTime(2031, 5, 1))),
            (new SocketLoginResponse { Token = "t", Url = "u" }, () => (network.SelectedServer!.SocketToken, network.SelectedServer.SocketUrl), ("t", "u")),
            (new GameSpeedResponse { GameSpeed = -3 }, () => GameSpeedService.GameSpeed, 0),
            (new GameSpeedResponse { GameSpeed = 1 }, () => clock.BoostFactor, 1),
            (new FeatureFlagsResponse { Features = { ["videoads"] = true } }, () => Resolve<IFeatureFlagsDataProvider>().IsFeatureFlagActive(FeatureFlags.Videoads), true),
            (new ListScenarioScriptsResponse { Scripts = ["soup"] }, () => LastPublished<ScenarioMessages.ScriptFilesReceivedMessage>()?.ScriptFiles.Single(), "soup"),
            (new CheatResponse { Cheats = [new() { Type = "feast", Parameters = [new() { Key = "x", Value = "3" }] }] },
             () => Resolve<CheatModel>().Cheats["feast"].Params["x"].DefaultValue, "3"),
            (new RecoverPlayerDto { Token = "spoon" }, () => LastPublished<RecoveryTokenReceivedMessage>()?.Token, "spoon"),
            (new ServerMessageResponse { Message = "Dinner!", ShowToPlayer = true }, () => LastPublished<AlertMessages.ShowInfoMessage>()?.MessageText, "Dinner!"),

            (new LocaResponse { Locale = "3", Translations = texts }, () => cache.HasCachedData<LocaResponse>(), false),
            (new LocaResponse { Locale = "de_DE", UseFallback = true }, () => LastPublished<LocalizationMessages.BackendLocalizationLoaded>(), null),
            (new LocaResponse { Locale = "de_DE", Checksum = "c", Translations = texts },
             () => (cache.GetCacheDataChecksum<LocaResponse>(), LastPublished<LocalizationMessages.BackendLocalizationLoaded>()?.Locale),
             ("c", (Locale?)Locale.de_DE)),
            (new LocaResponse { Locale = "de_DE", Checksum = "d" }, () => cache.GetCacheDataChecksum<LocaResponse>(), "c"),
            (new LocaResponse { Locale = "de_DE", UseFallback = true }, () => cache.HasCachedData<LocaResponse>(), false),

            (new SplitwellResponse { AbTests = { ["salt"] = "much", ["oil"] = "control_group" } },
             () => (splitwell.IsPlayerInTestGroup("ab__salt__b"), splitwell.IsPlayerInTestGroup("oil"), splitwell.IsPlayerInTestGroup("__salt")),
             (true, false, false)),
            (new SplitwellResponse(), () => (splitwell.IsPlayerInTestGroup("salt"), Engine.Prefs.GetText("AB_TEST_ASSIGMENTS")), (false, "{}")),

            (new PlayerDto { Id = PlayerService.OFFLINE_PLAYER_ID, RandomSeed = "1", FinishedTutorials = ["powerupstutorial"] },
             () => Resolve<ITutorialDataProvider>().IsTutorialFinished(Simulation.TutorialKeys.PowerUpsTutorial), true),
        ];

        foreach (var (record, state, expected) in cases)
        {
            Take(record);
            Assert.True(Equals(expected, state()), $"{record.GetType().Name}: {state()} instead of {expected}");
        }
        Assert.Contains("invalid locale: 3", Assert.Single(Game.Errors), StringComparison.Ordinal);
    }

    [Fact]
    public void Reload_request_with_a_message_waits_for_the_player()
    {
        Hub.WatchAll(published.Add, this);
        Take(new ClientReloadPush { Message = LocaKeys.Base.Generic.Reload, MaxDelay = 1 });
        Game.Step(0.2f);
        var alert = LastPublished<AlertMessages.ShowInfoMessage>()!;
        Assert.Equal((Loca.GetText(LocaKeys.Base.Generic.Reload), null), (alert.MessageText, LastPublished<ApplicationMessages.OnReload>()));

        Game.Do(alert.ButtonAction!);
        Game.RunUntil(() => LastPublished<ApplicationMessages.OnReload>() is not null, 5);
        Assert.Equal(ReloadReason.AdminToolReload, LastPublished<ApplicationMessages.OnReload>()!.Reason);
    }

    [Fact]
    public void Definitions_nested_in_other_records_are_added_too()
    {
        Take(
            new InventoryDto { Entries = [new() { Definition = DataMapper.Pack(new ResourceDefinitionDto { Id = "broth" }), Amount = 2 }] },
            new GameDesignResponse { Checksum = "a", Content = [DataMapper.Pack(new RoleDefinitionDto { DefinitionId = "chef", LowerRank = new() { DefinitionId = "cook" } })] });

        var definitions = Resolve<IGameDefinitionDataProvider>();
        Assert.True(definitions.Exists<AllianceMemberRoleDefinition>("cook") && definitions.Exists<ResourceDefinition>("broth"));
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void An_existing_limit_stays_in_force()
    {
        foreach (long max in (long[])[5, 9])
            Take(new DynamicLimitsDto { Limits = [new() { Type = LimitType.LimitTradingGoods, Max = max }] });
        Assert.Equal(5, Resolve<ILimitDataProvider>().GetLimit(LimitType.LimitTradingGoods).Max);
    }

    [Fact]
    public void Offer_from_the_server_keeps_its_conditions()
    {
        Take(new ShopDto
        {
            Pages =
            [
                new()
                {
                    Id = "p",
                    Offers =
                    [
                        new()
                        {
                            OfferId = "feast", ProductId = "product", Payload = "load", Signature = "seal", PurchasesLimit = 3, PurchasesLimitGroup = "once",
                            Requirements = [DataMapper.Pack(new ResourceCapNotReachedRequirementDto { Resource = "gold" })],
                            ActiveBonus = new() { BonusAmount = 20, ExpiresAtFormatted = "tonight" },
                        },
                    ],
                },
            ],
        });

        var offer = Resolve<IShopDataProvider>().GetShopOfferByOfferId("feast")!;
        Assert.Equal(("product", "load", "seal", 3, "once", 20, "tonight"), (
            offer.ProductId, offer.Payload, offer.Signature, offer.PurchaseLimit, offer.PurchaseLimitGroup, offer.BonusPremiumAmount, offer.BonusPremiumExpireAt));
        Assert.Equal("gold", Assert.IsType<ResourceCapNotReachedRequirement>(Assert.Single(offer.Requirements)).Id);
    }

    [Fact]
    public void Purchase_grants_the_gems_of_the_offer_and_the_rewards_of_the_server()
    {
        static PackedDto Goods(string id, long amount) =>
            DataMapper.Pack(new ResourceRewardDto { Resource = id, Amount = amount });

        Take(new ShopDto { Pages = [new() { Id = "p", Offers = [new() { OfferId = "feast", Rewards = [Goods("premium", 500), Goods("gold", 1)] }] }] });
        var owned = Resolve<IResourcesDataProvider>();
        long gems = owned.GetResourceAmount("premium"), gold = owned.GetResourceAmount("gold");

        Take(new ShopPurchasedDto { OfferId = "feast", ReceivedRewards = [Goods("gold", 70)] });
        Take(new ShopPurchasedDto { OfferId = "fast", ReceivedRewards = [Goods("gold", 70)] });

        Assert.Equal((gems + 500, gold + 70), (owned.GetResourceAmount("premium"), owned.GetResourceAmount("gold")));
        Assert.Contains("purchased product fast", Assert.Single(Game.Errors), StringComparison.Ordinal);
    }
}
