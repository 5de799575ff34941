using Quorvel.Application;
using Quorvel.Engine;
using Quorvel.Tests.MainMenu;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

public sealed class LoadingScreenTests : MenuGame
{
    [Fact]
    public void Heroes_appear_on_a_preloaded_loading_screen()
    {
        Start(tokens: 160, claimed: 160);
        var ui = Resolve<IUiService>();
        Game.Do(() => Resolve<ICoroutineService>().StartCoroutine(ui.PreloadUi(UiViews.Catalogue.GameLoadingScreen, UiLayers.Loading)));
        Game.Step(2);
        Game.Do(() => ui.OpenUi(UiViews.Catalogue.GameLoadingScreen, UiLayers.Loading));
        Game.Step(2);
        Assert.All(["Left", "Right", "Middle"], hero => Assert.Equal(1, Scenes.FindActive($"GameLoadingScreen/Meadow/{hero}")!.Transform.LocalScale.X));
    }
}
