using Quorvel.Application;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

public sealed class UiLoaderTests
{
    const string Page = "<Object name=\"Page\" size=\"100,100\"><Canvas/> <CanvasScaler/> <CanvasGroup/> <GenericViewOfATest/></Object>";

    sealed class GenericViewOfATest : UiPresenter;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Views_outside_the_catalogue_load_from_a_template_or_scene_of_their_name(bool fromScene)
    {
        using var files = new AssetFolder(
            ("Main.xml", "<Scene><Object name=\"Context\"><SceneContext name=\"Main\"/></Object></Scene>"),
            ("resources/Page.xml", $"<Template>{Page}</Template>"), ("resources/Stone.xml", "<Template><Object name=\"Stone\"/></Template>"),
            ("scenes/Page.xml", $"<Scene><Object name=\"Lamp\"/>{Page}</Scene>"), ("scenes/Stone.xml", "<Scene><Object name=\"Stone\"/></Scene>"));
        using var game = HeadlessHost.Start(files.Options with { FirstScene = "Main", Assemblies = [typeof(GameMarker).Assembly, typeof(UiLoaderTests).Assembly] });
        game.RunUntil(() => Scenes.IsLoaded("Main"), 1);
        var container = Scenes.Find("Main")!.Container!;
        IUiLoader loader = fromScene ? new UiLoaderScene(container) : new UiLoaderResourcesTemplate(container);
        using var ui = new UiService(
            new SceneObject("Root").Add<UiRoot>(), loader, new SceneObject("Routines").Add<CoroutineService>(), UiServiceSettings.Default);
        string folder = fromScene ? "scenes/" : "";
        void Open(string name)
        {
            game.Do(() => ui.OpenUi(new AssetNameUiDefinition(folder + name, OpenBehaviour.Modal), UiLayers.Popups));
            game.Step(0.3f);
        }

        Open("Page");
        Assert.Equal(UiService.UISceneName, Scenes.Loaded.Single(scene => scene.Roots.Any(root => root.Owner.Name == "Page")).Name);
        Assert.True(Scenes.FindActive("Page") != null && Scenes.FindActive("Lamp") == null);

        // A template without a presenter leaves no object behind.
        Open("Stone");
        Assert.Null(Scenes.FindActive("Stone"));
        Assert.Silent(game.Errors);
    }
}
