using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Flags;
using Quorvel.Online;
using Quorvel.Ui;

namespace Quorvel.Tests.Online;

public sealed class AccountScreenTests : OnlineGame
{
    void Open(AssetReferenceUiDefinition view, string part)
    {
        Resolve<IUiService>().OpenUi(view);
        Game.RunUntil(() => Input.Script.Find(part) != null, 5);
        Game.Step(0.6f);
    }

    void Write(string field, string text)
    {
        Game.Do(() => Input.Script.Find(field)!.Find<GenericValidatedTextView>()!.Text = text);
        Game.Step(0.1f);
    }

    static bool CanConfirm(string view) => Input.Script.Find($"{view}/Confirm")!.Get<DefaultButton>()!.Interactable;

    [Fact]
    public void Password_change_requires_matching_input_and_clears_it_afterwards()
    {
        const string View = nameof(UiTemplatesCatalogue.ChangePasswordPopup);
        Open(UiViews.Catalogue.ChangePasswordPopup, View);
        Write($"{View}/Password", "soup-with-salt");
        Assert.False(CanConfirm(View));
        Write($"{View}/Again", "soup-with-salt");
        Assert.True(CanConfirm(View));

        Input.Script.Tap($"{View}/Confirm");
        Game.Step(0.3f);
        Assert.False(CanConfirm(View));
        var field = Input.Script.Find($"{View}/Password")!.Find<GenericValidatedTextView>()!;
        Hub.Publish(new AccountMessages.PasswordChanged(Success: true));
        Game.Step(1);

        Assert.Equal((null, ""), (Input.Script.Find(View), field.Text));
        Assert.NotNull(Input.Script.Find("GenericDecisionPopup"));
    }

    [Fact]
    public void Password_is_masked_unless_revealed_and_masked_again_when_reopened()
    {
        const string View = nameof(UiTemplatesCatalogue.ChangePasswordPopup);
        string Seen()
        {
            Write($"{View}/Password", "soup");
            return Input.Script.Find($"{View}/Password/Typed")!.Get<Text>()!.Content;
        }
        Open(UiViews.Catalogue.ChangePasswordPopup, View);
        Assert.Equal("••••", Seen());
        Input.Script.Tap($"{View}/Password/Write");
        Game.Step(0.3f);
        Assert.Equal("soup", Seen());

        Input.Script.Tap($"{View}/Close");
        Game.RunUntil(() => Input.Script.Find(View) == null, 2);
        Open(UiViews.Catalogue.ChangePasswordPopup, View);
        Assert.Equal("••••", Seen());
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void Signing_up_requires_no_username_if_servers_have_removed_it(bool isUsernameRemoved, bool canConfirm)
    {
        const string View = nameof(UiTemplatesCatalogue.UpdateAccountPopup);
        Resolve<IFeatureFlagsService>().UpdateFeatureFlags(new Dictionary<string, bool> { ["Removeusername"] = isUsernameRemoved });
        Open(UiViews.Catalogue.UpdateAccountPopup, View);
        Write($"{View}/Email", "rosalind@castle.example");
        Write($"{View}/Password", "soup-with-salt");

        Assert.Equal(canConfirm, CanConfirm(View));
    }

    [Fact]
    public void Tapping_the_open_tab_keeps_the_input()
    {
        const string View = nameof(UiTemplatesCatalogue.UpdateAccountPopup), Address = "rosalind@castle.example";
        Open(UiViews.Catalogue.UpdateAccountPopup, View);
        Write($"{View}/Email", Address);
        Input.Script.Tap($"{View}/SignUp");
        Game.Step(0.3f);
        Assert.Equal(Address, Input.Script.Find($"{View}/Email")!.Find<GenericValidatedTextView>()!.Text);
    }

    [Fact]
    public void Login_popup_stays_open_without_a_session()
    {
        const string View = nameof(UiTemplatesCatalogue.NakamaLoginPopup);
        Open(UiViews.Catalogue.NakamaLoginPopup, View);
        Write($"{View}/Email", "a@b.c");
        Write($"{View}/Password", "1234567");
        Assert.False(CanConfirm(View));
        Write($"{View}/Password", "12345678");
        foreach (string button in (string[])["Confirm", "Close"])
        {
            Input.Script.Tap($"{View}/{button}");
            Game.Step(0.6f);
        }

        Assert.NotNull(Input.Script.Find(View));
        Assert.Silent(Game.Errors);
    }
}
