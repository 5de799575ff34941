using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.ItemAnimation;
using Quorvel.Ticks;
using Quorvel.Ui;

namespace Quorvel.Tests.ItemAnimation;

public sealed class FlyingResourceSplitTests
{
    [Theory]
    [InlineData(0, "")]
    [InlineData(-5, "")]
    [InlineData(100, "100x1")]
    [InlineData(101, "10x10 1x1")]
    [InlineData(100_001, "100x1000 1x1")]
    [InlineData(12_345, "12x1000 34x10 5x1")]
    [InlineData(999_999, "99x10000 99x100 99x1")]
    public void Amount_is_split_into_a_few_icons_of_the_same_total_value(long amount, string icons) =>
        Assert.Equal(icons, string.Join(' ', FlyingResourceModel.Split(amount).Select(i => $"{i.Count}x{i.Worth}")));
}

public sealed class FlyingResourceTests : IDisposable
{
    static readonly TargetId counter = new(1, 5);

    readonly AssetFolder files = new(
        ("FlyingResourceForUi.xml", File.ReadAllText(Path.Combine(GameFiles.Assets, "views/FlyingResourceForUi.xml"))),
        ("counter_changes.xml", File.ReadAllText(Path.Combine(GameFiles.Assets, "ui/motion/counter_changes.xml"))),
        ("Main.xml", """
            <Scene>
              <Object name="Context"><SceneContext name="Main" installers="#this"/><GainsInstaller/></Object>
              <Object name="Gains" at="fill"><Canvas/><CanvasGroup/><FlyingResourceContainerPresenter/></Object>
              <Object name="Purse" at="top"><TargetItemProgressText targetId="1,5" hitAnimation="#this"/><ClipPlayer clips="@counter_changes" playAutomatically="false"/></Object>
            </Scene>
            """));

    readonly HeadlessHost game;
    readonly Container services;
    readonly FlyingResourceModel model;
    readonly AbstractTargetItemCounting purse;
    readonly List<(string, bool)> finished = [];

    /// <summary>Counts the sounds instead of playing them.</summary>
    sealed class SilentAudio : IAudioService
    {
        public int Played { get; private set; }

        public void PlaySoundEffect(AudioContainer? container, float volume, float pitch = 1) => PlaySoundEffect(container);
        public AudioSource? PlaySoundEffect(AudioContainer? container, Action<string>? onComplete = null)
        {
            Played++;
            return null;
        }

        public void EnableAudio(bool enable) { }
        public void PlayMusic(AudioContainer? container) { }
        public void StopMusic() { }
        public void TurnDownChannels(params ReadOnlySpan<AudioChannelEnum> channels) { }
        public void TurnDownChannels(float targetLevel, params ReadOnlySpan<AudioChannelEnum> channels) { }
        public void TurnChannelsBackToBaseVolume(params ReadOnlySpan<AudioChannelEnum> channels) { }
        public void SetMute(AudioChannelEnum channel, bool muted, bool writeToDisk) { }
        public bool IsMuted(AudioChannelEnum channel) => false;
        public void CleanupEffectsOnCategory(AudioCategory category) { }
        public void CleanUpBattleEffects() { }
        public void CleanUpCastleEffects() { }
    }

    sealed class GainsInstaller : InstallerComponent
    {
        public override void InstallBindings(Binder b)
        {
            b.Bind<IMessageHubService>().FromInstance(new MessageHubService(new CoreMessageHubMainChannel()));
            b.Bind<CoroutineService>().ToInterfaces().FromNewObject("Coroutines");
            b.Bind<TickProvider>().ToInterfaces();
            b.Bind<AssetLoader>().ToInterfaces();
            b.Bind<SpriteCatalogue>();
            b.Bind<SpriteProvider>().ToInterfaces();
            b.Bind<IconFactory>();
            b.Bind<UiRoot>().FromNewObject("UiRoot");
            b.Bind<AudioAssetCatalogue>().FromInstance(new());
            b.Bind<SilentAudio>().ToSelfAndInterfaces();
            b.Install<ItemAnimationInstaller>();
            b.Install<FlyingResourceInstaller>();
        }
    }

    public FlyingResourceTests()
    {
        game = HeadlessHost.Start(files.Options with { FirstScene = "Main", Assemblies = [typeof(GameMarker).Assembly, GetType().Assembly] });
        game.RunUntil(() => Scenes.IsLoaded("Main"), 1);
        Assert.Silent(game.Errors);
        services = Scenes.Find("Main")!.Container!;
        model = services.Resolve<FlyingResourceModel>();
        purse = Components.First<AbstractTargetItemCounting>()!;
        var loading = services.Resolve<ICoroutineService>().StartCoroutine(services.Resolve<IAssetLoader>().LoadAsset<SceneObject>("FlyingResourceForUi"));
        game.RunUntil(() => !loading.IsRunning, 1);
        var view = Components.First<FlyingResourceContainerPresenter>()!;
        view.Init(new AssetReferenceUiDefinition());
        view.ExecuteStateTrigger(UiPresenter.StateTrigger.Open);
    }

    public void Dispose()
    {
        game.Dispose();
        files.Dispose();
    }

    void Gain(long amount) => services.Resolve<IMessageHubService>().Publish(new FlyingResourceMessages.ShowFlyingResource(
        new ResourceDefinition("gold"), new(default), counter, 1, amount, (id, arrived) => finished.Add((id, arrived))));

    [Fact]
    public void Gain_is_split_into_icons_and_counted_completely()
    {
        Gain(1234);
        Assert.Equal((46, 1234, true), (ItemAnimationObjectPool.Instance.ActiveObjectCount, model.GetActiveFlyingResourceAmount("gold"), model.HasActiveFlyingResources()));
        game.RunUntil(() => !model.HasActiveFlyingResources(), 3);
        Assert.Equal((1234, 46), (purse.Amount, services.Resolve<SilentAudio>().Played));
        Assert.Equal(Enumerable.Repeat(("gold", true), 46), finished);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_counter_that_was_hidden_while_it_reacted_reappears_in_its_usual_size()
    {
        Gain(1);
        game.RunUntil(() => !model.HasActiveFlyingResources(), 3);
        Assert.NotEqual(1, purse.Transform.LocalScale.X);
        purse.Owner.SetActive(false);
        purse.Owner.SetActive(true);
        Assert.Equal(1, purse.Transform.LocalScale.X);
    }

    [Fact]
    public void Losing_the_target_is_reported_and_plays_no_sound()
    {
        Gain(3);
        purse.Owner.SetActive(false);
        game.Step(0.2f);
        Assert.Equal((false, 0), (model.HasActiveFlyingResources(), services.Resolve<SilentAudio>().Played));
        Assert.Equal(Enumerable.Repeat(("gold", false), 3), finished);
    }
}
