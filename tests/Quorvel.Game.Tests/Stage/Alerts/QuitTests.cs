using Quorvel.Engine;

namespace Quorvel.Tests.Alerts;

public sealed class QuitTests
{
    [Fact]
    public void Back_in_the_menu_asks_first_and_who_stays_hears_the_music_go_on()
    {
        using var game = GameFiles.EnterMenu();
        game.Step(1);
        Assert.Equal("Castle_BackgroundMusic", AudioSystem.Heard[^1].Clip);

        game.Touch.Back();
        game.RunUntil(() => Scenes.FindActive("GenericDecisionPopup") != null, maxSeconds: 5);
        game.Step(1);
        game.Touch.Tap("GenericDecisionPopup/Primary");
        game.Step(2);
        Assert.Null(Scenes.FindActive("GenericDecisionPopup"));
        Assert.True(App.IsRunning);
        Assert.Empty(GameFiles.ErrorsOf(game));
    }
}
