using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Lets players without an alliance create or find one.</summary>
public sealed class AllianceLandingPanelPresenter : UiPresenter
{
    [Authored] Text costLabel = null!;
    [Authored] Image costIcon = null!;

    /// <summary>The animated heroes at the table.</summary>
    [Authored] AnimatedIconView[] guests = [];
    [Authored] string[] guestIds = [];

    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IconFactory icons = null!;

    List<ResourceVO> Costs => alliances.GetAllianceConfigurationDefinition().Costs;

    protected override void OnOpening()
    {
        messageHub.UpdateNavigation(LocaKeys.Base.AllianceLandingPanel.Header, GoBack);
        for (int i = 0; i < guests.Length; i++)
            guests[i].LoadAndPlayUnit(guestIds[i], ItemAnimation.Animations.UnitAnimations.Idle, showBackground: false);
        costLabel.ShowCost(costIcon, Costs, resources, icons);
    }

    protected override void OnClosed()
    {
        foreach (var guest in guests)
            guest.UnloadAsset();
    }

    [AuthoredAction]
    public void GoBack()
    {
        Close();
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.SwitchToDefaultState));
    }

    [AuthoredAction]
    public void FindAlliance()
    {
        ui.OpenUi(UiViews.Catalogue.AllianceSearchPanel);
        Close();
    }

    [AuthoredAction]
    public void CreateAlliance()
    {
        if (!resources.HasNeededResources(Costs))
        {
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(LocaKeys.Base.AllianceLandingPanel.NotEnoughResources));
            return;
        }

        ui.Open(new AllianceSetDetailsUiData(AllianceSettings: null, IsUpdate: false));
        Close();
    }
}
