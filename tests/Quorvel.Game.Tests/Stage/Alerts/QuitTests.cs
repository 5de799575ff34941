using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Tests.Alerts;

public sealed class QuitTests
{
    [Fact]
    public void Back_key_in_the_menu_asks_before_quitting()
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
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Farewell_after_a_beta_test_quits_the_game()
    {
        using var game = HeadlessHost.Start(new() { Assets = GameFiles.Assets, FirstScene = "EndOfBetaScene", Assemblies = [typeof(GameMarker).Assembly] });
        game.RunUntil(() => game.Touch.Find("GenericDecisionPopup/Secondary") != null, maxSeconds: 20);
        game.Step(1);
        game.Touch.Tap("GenericDecisionPopup/Secondary");
        game.RunUntil(() => !App.IsRunning, maxSeconds: 5);
    }

    [Fact]
    public void Answers_that_share_a_button_are_all_given()
    {
        using var game = GameFiles.EnterMenu();
        string heard = "";
        Scenes.Active.Container!.Resolve<IUiService>().OpenUi(GenericDecisionUiData.View, UiLayers.AboveEverything, new GenericDecisionUiData
        {
            Buttons = [new GenericDecisionUiData.ButtonData("One", () => heard += "1"), new GenericDecisionUiData.ButtonData("Two", () => heard += "2")],
        });
        game.RunUntil(() => Scenes.FindActive("GenericDecisionPopup") != null, maxSeconds: 5);
        game.Step(1);
        game.Touch.Tap("GenericDecisionPopup/Primary");
        game.Step(1);
        Assert.Equal("12", heard);
    }
}
