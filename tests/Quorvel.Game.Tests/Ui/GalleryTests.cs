using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

/// <summary>The real templates under a finger.</summary>
public sealed class GalleryTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start(new() { Assets = GameFiles.Assets, FirstScene = "Gallery", Assemblies = [typeof(GameMarker).Assembly] });

    public GalleryTests() => game.RunUntil(() => Scenes.IsLoaded("Gallery"), 10);

    public void Dispose() => game.Dispose();

    void Tap(string path)
    {
        game.RunUntil(() => Scenes.FindActive(path.Split('/')[0]) != null, 5);
        game.Step(0.5f);
        Input.Script.Tap(path);
        game.Step(0.5f);
        game.Step(0.5f);
    }

    [Fact]
    public void Every_popup_opens_on_a_tap_and_closes_on_the_next()
    {
        foreach (var (button, popup, answer) in ((string, string, string)[])
            [("Main", "GenericDecisionPopup", "Primary"), ("Map", "GenericTextPopup", "Close"), ("Blue", "GenericDecisionPopup", "Close"), ("Danger", "LockedFeaturePopup", "Close")])
        {
            Tap($"Buttons/{button}");
            Tap($"{popup}/{answer}");
            Assert.True(Scenes.FindActive(popup) == null, $"{popup} is still open.");
        }
        Tap("GoodsTab");
        Tap("Goods/Collect");
        Tap("ListTab");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_view_without_a_template_is_an_error_that_names_it_and_nothing_worse()
    {
        var ui = Scenes.Find("Gallery")!.Container!.Resolve<IUiService>();
        ui.OpenUi(UiViews.Catalogue.NakamaLoginPopup);
        ui.OpenUi(UiViews.Catalogue.GenericTextPopup, new GenericTextUiData("Title", "Text"));
        game.RunUntil(() => Scenes.FindActive("GenericTextPopup") != null, 5);
        Assert.Contains("The view NakamaLoginPopup has no template yet.", Assert.Single(game.Errors), StringComparison.Ordinal);
    }
}
