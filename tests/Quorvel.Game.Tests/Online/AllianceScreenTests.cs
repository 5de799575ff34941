using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Gallery;
using Quorvel.Online;
using Quorvel.Ui;

namespace Quorvel.Tests.Online;

/// <summary>Tests the alliance's screens by touch.</summary>
public sealed class AllianceScreenTests : OnlineGame
{
    public AllianceScreenTests()
    {
        Task arriving = null!;
        Game.Do(() => arriving = Resolve<SampleAlliance>().Arrive());
        Game.RunUntil(() => arriving.IsCompleted, 5);
        Resolve<IUiService>().Open(new AlliancePanelUiData(AlliancePanelTab.Members));
        Game.RunUntil(() => Input.Script.Find("AlliancePanel/Members/Member") != null, 10);
        Game.Step(1);
    }

    static string TextOf(string path) => Input.Script.Find(path)!.Get<Text>()!.Content;

    void Tap(string path)
    {
        Input.Script.Tap(path);
        Game.Step(0.6f);
    }

    [Fact]
    public void Members_are_sorted_by_points_and_can_be_managed()
    {
        Assert.Equal(("Marla", "Rosalind (you)"), (TextOf("Members/Member/Who/Name"), TextOf("Members/Member[1]/Who/Name")));

        Tap("Members/Member[1]");
        Assert.Null(Input.Script.Find("AlliancePanel/Popover"));
        Tap("Members/Member[2]");
        Tap("AlliancePanel/Popover/Settings");
        Game.RunUntil(() => Input.Script.Find("AllianceMemberSettingsPopup") != null, 5);
        Game.Step(0.6f);
        Tap("AllianceMemberSettingsPopup/Roles/Role[1]");
        Tap("AllianceMemberSettingsPopup/Accept");

        Assert.Equal("allianceMinister", Resolve<IAllianceDataProvider>().GetAllianceMember(new("Pepe"))!.RoleDefinition.DefinitionId);
        Assert.Silent(Game.Errors);
    }

    [Fact]
    public void Founder_can_edit_the_alliance_before_the_server_has_answered()
    {
        var settings = new AllianceSettingsVO { Name = "Night Bakers", Locale = "en_DK" };
        Game.Do(() => Resolve<IUiService>().CloseAllUi());
        Game.Do(() => Resolve<IAllianceService>().LeaveAlliance());
        Game.Step(1);
        Resolve<IUiService>().Open(new AlliancePanelUiData(AlliancePanelTab.Overview, settings));
        Game.Step(1);
        Tap("AlliancePanel/EditBanner");
        Game.Step(1);
        Assert.Silent(Game.Errors);
        Assert.NotNull(Input.Script.Find("AllianceSetBannerPanel"));
    }

    [Fact]
    public void A_search_can_be_cleared_except_while_the_player_types_the_next_one()
    {
        Game.Do(() => Resolve<IUiService>().OpenUi(UiViews.Catalogue.AllianceSearchPanel));
        Game.Step(1);
        Assert.Null(Input.Script.Find("AllianceSearchPanel/Clear"));

        Tap("AllianceSearchPanel/Field/Window");
        Input.Script.Type("Soup");
        Game.Step(0.1f);
        Tap("AllianceSearchPanel/Search");
        Game.Do(() => Resolve<IAllianceService>().HandleSearchAllianceResponse([]));
        Game.Step(0.1f);
        Assert.NotNull(Input.Script.Find("AllianceSearchPanel/Clear"));

        Tap("AllianceSearchPanel/Field/Window");
        Assert.Null(Input.Script.Find("AllianceSearchPanel/Clear"));
    }

    [Fact]
    public void Accepted_application_leaves_the_list_and_members_without_permission_see_none()
    {
        Action? yes = null;
        Hub.Subscribe<ConfirmationMessages.ShowConfirmationMessage>(question => yes = question.ConfirmAction, this);
        Tap("ApplicationsTab");
        Tap("Applications/Application/Accept");
        Game.Do(yes!);
        Assert.Equal(1, Resolve<IAllianceDataProvider>().GetApplicationCount());

        var own = Resolve<IPlayersDataProvider>().GetOwnPlayer().PlayerId;
        Game.Do(() => Resolve<IAllianceService>().HandleAllianceAccountPush(7, own, new("allianceTrainee")));
        Game.Do(() => Resolve<IUiService>().CloseAllUi());
        Game.Step(1);
        Resolve<IUiService>().Open(new AlliancePanelUiData(AlliancePanelTab.Overview));
        Game.Step(1);
        Assert.Equal((null, null), (Input.Script.Find("AlliancePanel/ApplicationsTab"), Input.Script.Find("AlliancePanel/Edit")));
    }
}
