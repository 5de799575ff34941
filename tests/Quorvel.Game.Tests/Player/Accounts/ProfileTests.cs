using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Tests.MainMenu;
using Quorvel.Ui;

namespace Quorvel.Tests.Accounts;

public sealed class ProfileTests : MenuGame
{
    [Fact]
    public void A_confirmed_name_or_portrait_is_applied_and_a_discarded_one_is_not()
    {
        Start(tokens: 60, claimed: 60);
        Game.Do(() => Resolve<IUiService>().OpenUi(UiViews.Catalogue.PlayerProfilePopup));
        RunUntilActive("PlayerProfilePopup/ChangeName");
        Assert.Equal("100%", TextOf("PlayerProfilePopup/WinRate/Value"));

        Game.Touch.Tap("PlayerProfilePopup/ChangeName");
        Game.RunUntil(() => Game.Touch.Find("ChangeDisplayNamePopup") != null, maxSeconds: 5);
        // The popup is still opening.
        Game.Step(0.1f);
        var field = Game.Touch.Find("ChangeDisplayNamePopup")!.Find<InputField>()!;
        Assert.Equal(TextOf("PlayerProfilePopup/Name"), field.Text);
        Game.Step(1);
        foreach (string wrong in (string[])["Rosa  L", " a "])
        {
            Game.Do(() => field.Text = wrong);
            Assert.False(Game.Touch.Find("ChangeDisplayNamePopup/Confirm")!.Get<Button>()!.Interactable, wrong);
        }
        Game.Do(() => field.Text = " Rosa L ");
        Tap("ChangeDisplayNamePopup/Confirm");
        Assert.Equal("Rosa L", TextOf("PlayerProfilePopup/Name"));

        ChoosePortrait(5, "Close");
        Assert.Equal(0, Resolve<IPlayersDataProvider>().GetPlayerPortraitId());
        ChoosePortrait(3, "Select");
        Assert.Equal(3, Resolve<IPlayersDataProvider>().GetPlayerPortraitId());
        Assert.Null(Game.Touch.Find("ChangePortraitPopup"));
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Closing_the_popup_during_the_portraits_flight_resets_its_position()
    {
        Start(tokens: 60, claimed: 60);
        Game.Do(() => Resolve<IUiService>().OpenUi(UiViews.Catalogue.PlayerProfilePopup));
        RunUntilActive("PlayerProfilePopup/ChangePortrait");
        Tap("PlayerProfilePopup/ChangePortrait");
        var place = Game.Touch.Find("ChangePortraitPopup/Current")!.Transform.Position;
        Tap("ChangePortraitPopup/Faces/Portrait[3]");

        Game.Touch.Tap("ChangePortraitPopup/Select");
        Game.Frame();
        Game.Touch.Back();
        Game.Step(1);
        Tap("PlayerProfilePopup/ChangePortrait");

        Assert.Equal(place, Game.Touch.Find("ChangePortraitPopup/Current")!.Transform.Position);
    }

    void ChoosePortrait(int id, string answer)
    {
        Tap("PlayerProfilePopup/ChangePortrait");
        Tap($"ChangePortraitPopup/Faces/Portrait[{id}]");
        Tap($"ChangePortraitPopup/{answer}");
    }

    string TextOf(string path) => Game.Touch.Find(path)!.Get<Text>()!.Content;
}
