using System.Collections;
using Quorvel.Application;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

public sealed class UiServiceTests : IDisposable
{
    sealed record Number(int Value) : IUiData;

    /// <summary>Records its events, and can delay the end of its opening and closing.</summary>
    sealed class View : UiPresenter<Number>, IUiPresenterAnimation
    {
        public List<string> Story = null!;
        public bool IsSlow;
        public Action? Complete, WhenClosed;

        protected override void OnOpening() => Story.Add("opening");
        protected override void OnOpened() => Story.Add("opened");
        protected override void OnSetInitialData() => Story.Add($"data {UiData?.Value}");

        protected override void OnClosed()
        {
            Story.Add("closed");
            WhenClosed?.Invoke();
        }

        public void PlayOpenAnimation(Action onComplete) => Play(onComplete);
        public void PlayCloseAnimation(Action onComplete) => Play(onComplete);

        void Play(Action onComplete)
        {
            if (IsSlow)
                Complete = onComplete;
            else
                onComplete();
        }
    }

    sealed class Loader(UiServiceTests test) : IUiLoader
    {
        public List<View> Views { get; } = [];

        public IEnumerator LoadUi(IUiDefinition definition, Action<IUiDefinition, UiPresenter?> callback)
        {
            yield return null;
            callback(definition, definition == test.broken ? null : Make());
        }

        View Make()
        {
            var o = new SceneObject("View", asRect: true);
            o.Add<Canvas>();
            o.Add<CanvasScaler>();
            o.Add<CanvasGroup>();
            new SceneObject("Text").Transform.SetParent(o.Transform, false);
            new SceneObject("Figure") { Layer = (int)UiRenderLayers.RenderTexture }.Transform.SetParent(o.Transform, false);
            var view = o.Add<View>();
            (view.Story, view.IsSlow) = (test.story, test.areViewsSlow);
            Views.Add(view);
            return view;
        }

        public UiPresenter Instantiate(UiPresenter presenter) => Make();

        public void UnloadUi(UiPresenter presenter)
        {
            Assert.True(Views.Remove((View)presenter));
            EngineObject.Destroy(presenter.Owner);
        }
    }

    sealed class Definition(OpenBehaviour behaviour) : IUiDefinition
    {
        public OpenBehaviour OpenBehaviour => behaviour;
    }

    readonly HeadlessHost game = HeadlessHost.Start();
    readonly List<string> story = [];
    readonly Definition broken = new(OpenBehaviour.Modal);
    readonly Loader loader;
    readonly UiService ui;
    bool areViewsSlow;

    public UiServiceTests()
    {
        loader = new(this);
        ui = new(new SceneObject("Root").Add<UiRoot>(), loader, new SceneObject("Routines").Add<CoroutineService>(), UiServiceSettings.Default);
        ui.UiOpened += (_, layer) => story.Add($"on {layer}");
    }

    public void Dispose()
    {
        ui.Dispose();
        Assert.Empty(loader.Views);
        Assert.Silent(game.Errors);
        game.Dispose();
    }

    void Open(Definition view, params int[] numbers)
    {
        foreach (int number in numbers)
            ui.OpenUi(view, UiLayers.Popups, new Number(number));
        game.Step(0.1f);
        game.Step(0.1f);
    }

    void AssertStory(string expected)
    {
        Assert.Equal(expected, string.Join(", ", story));
        story.Clear();
    }

    [Theory]
    [InlineData(OpenBehaviour.Modal, "on Popups, opening, opened, data 3", "closed", "")]
    [InlineData(OpenBehaviour.Queued, "on Popups, opening, opened, data 1", "closed, on Popups, opening, opened, data 2", "closed, on Popups, opening, opened, data 3")]
    [InlineData(OpenBehaviour.Stacked,
        "on Popups, opening, opened, data 1, on Popups, opening, opened, data 2, on Popups, opening, opened, data 3", "closed, closed, closed", "")]
    public void Requests_before_loading_follow_the_open_behaviour(OpenBehaviour behaviour, string first, string atClose, string atSecondClose)
    {
        var view = new Definition(behaviour);
        Open(view, 1, 2, 3);
        AssertStory(first);
        ui.CloseUi(view, UiLayers.Popups);
        AssertStory(atClose);
        ui.CloseUi(view, UiLayers.Popups);
        AssertStory(atSecondClose);
    }

    [Fact]
    public void Open_view_gets_new_data_without_reopening()
    {
        var view = new Definition(OpenBehaviour.Modal);
        Open(view, 1);
        story.Clear();
        Open(view, 2);
        AssertStory("data 2");
        ui.OpenUi(view, UiLayers.Popups);
        AssertStory("data 2");
    }

    /// <summary>Otherwise the camera would draw the figure a second time, in front of everything.</summary>
    [Fact]
    public void Figure_drawn_by_a_graphic_stays_hidden_from_the_UI_camera()
    {
        Open(new(OpenBehaviour.Modal), 1);
        var view = loader.Views.Single().Transform;
        Assert.Equal((int)UiRenderLayers.UI, view.Find("Text")!.Owner.Layer);
        Assert.Equal((int)UiRenderLayers.RenderTexture, view.Find("Figure")!.Owner.Layer);
    }

    [Fact]
    public void Closing_a_loading_view_discards_its_request()
    {
        var view = new Definition(OpenBehaviour.Queued);
        ui.OpenUi(view, UiLayers.Popups, new Number(1));
        ui.CloseUi(view, UiLayers.Popups);
        game.Step(0.1f);
        game.Step(0.1f);
        AssertStory("");
        ui.OpenUi(view, UiLayers.Popups, new Number(2));
        AssertStory("on Popups, opening, opened, data 2");
    }

    [Theory]
    [InlineData(OpenBehaviour.Queued)]
    [InlineData(OpenBehaviour.Stacked)]
    public void Request_closed_while_loading_does_not_return_with_the_next_one(OpenBehaviour behaviour)
    {
        var view = new Definition(behaviour);
        ui.OpenUi(view, UiLayers.Popups, new Number(1));
        ui.CloseUi(view, UiLayers.Popups);
        Open(view, 2);
        AssertStory("on Popups, opening, opened, data 2");
    }

    [Fact]
    public void Closing_a_layer_includes_views_that_are_still_loading()
    {
        Definition left = new(OpenBehaviour.Modal), kept = new(OpenBehaviour.Modal);
        ui.OpenUi(left, UiLayers.Popups, new Number(1));
        ui.OpenUi(kept, UiLayers.Popups, new Number(2));
        ui.CloseAllUiOnLayerExcept(UiLayers.Popups, [kept]);
        game.Step(0.1f);
        AssertStory("on Popups, opening, opened, data 2");
    }

    [Fact]
    public void View_that_unloads_itself_when_closed_is_reported_as_closed()
    {
        var registry = new UiRegistry(ui);
        registry.Initialize();
        var view = new Definition(OpenBehaviour.Modal);
        Open(view, 1);
        loader.Views.Single().WhenClosed = () => ui.UnloadUi(view, UiLayers.Popups);
        Assert.True(registry.IsUiOpen(view));
        ui.CloseUi(view, UiLayers.Popups);
        Assert.False(registry.IsUiOpen(view));
    }

    [Fact]
    public void Unloading_a_stacked_view_closes_its_copies()
    {
        var view = new Definition(OpenBehaviour.Stacked);
        Open(view, 1, 2);
        story.Clear();
        ui.UnloadUi(view, UiLayers.Popups);
        AssertStory("closed, closed");
        Assert.Empty(loader.Views);
    }

    [Fact]
    public void View_unloaded_while_loading_opens_only_if_requested_again()
    {
        var (left, wantedAgain) = (new Definition(OpenBehaviour.Modal), new Definition(OpenBehaviour.Modal));
        foreach (var view in new[] { left, wantedAgain })
        {
            ui.OpenUi(view, UiLayers.Popups, new Number(1));
            ui.UnloadUi(view, UiLayers.Popups);
        }
        Open(wantedAgain, 2);
        AssertStory("on Popups, opening, opened, data 2");
        Assert.Single(loader.Views);

        ui.OpenUi(left, UiLayers.Popups, new Number(3));
        ui.UnloadAllUi();
        game.Step(0.1f);
        AssertStory("closed");
        Assert.Empty(loader.Views);
    }

    [Fact]
    public void Failed_load_does_not_block_the_next_attempt()
    {
        Open(broken, 1);
        Open(broken, 2);
        Assert.Empty(loader.Views);
        AssertStory("");
    }

    [Fact]
    public void Views_can_be_opened_while_closing_and_closed_while_opening()
    {
        areViewsSlow = true;
        var definition = new Definition(OpenBehaviour.Modal);
        Open(definition, 1);
        var view = Assert.Single(loader.Views);
        Assert.False(view.Interactable);
        AssertStory("on Popups, opening, data 1");

        ui.CloseUi(definition, UiLayers.Popups);
        var lateEndOfClosing = view.Complete!;
        ui.OpenUi(definition, UiLayers.Popups, new Number(2));
        AssertStory("closed, on Popups, opening, data 2");
        var endOfOpening = view.Complete!;
        endOfOpening();
        lateEndOfClosing();
        Assert.True(view.Interactable && view.Owner.ActiveSelf);
        AssertStory("opened");

        ui.UnloadUi(definition, UiLayers.Popups);
        AssertStory("closed");
    }

    [Fact]
    public void Last_opened_view_is_in_front_within_its_layer()
    {
        var views = Enumerable.Range(0, 3).Select(_ => new Definition(OpenBehaviour.Modal)).ToArray();
        foreach (var view in views)
            Open(view, 0);
        Open(views[0], 1);
        float layer = 15 + 10 * UiLayers.Popups.Ordinal;
        Assert.Equal(
            [(layer - 5, -9098), (layer, -9100), (layer - 2.5f, -9099)],
            loader.Views.Select(v => (v.Canvas.PlaneDistance, v.Canvas.SortingOrder)));

        ui.SetLayerVisible(UiLayers.Popups, false);
        Assert.All(loader.Views, view => Assert.False(view.Canvas.Enabled));
    }

    [Fact]
    public void The_18_layers_have_consecutive_ordinals()
    {
        Assert.Equal(Enumerable.Range(83, 18).Reverse(), UiLayers.UiLayerDefinitionMapping.Values.Select(l => l.Ordinal));
        Assert.Same(UiLayers.Tutorial, UiLayers.UiLayerDefinitionMapping["TutorialLayer"]);
    }
}
