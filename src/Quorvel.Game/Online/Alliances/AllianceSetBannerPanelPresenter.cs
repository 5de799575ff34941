using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>The second step of setting up an alliance: its banner.</summary>
public sealed class AllianceSetBannerPanelPresenter : UiPresenter<AllianceSetBannerUiData>
{
    const int CurrentAllianceSetupStep = 2;
    const string SymbolName = "alliance_icon_", ShieldName = "alliance_crest_";

    [Authored] Text panelHeaderLabel = null!;
    [Authored] AllianceBannerView allianceBannerView = null!;
    [Authored] Text allianceNameLabel = null!;
    [Authored] RowList symbols = null!;
    [Authored] RowList shields = null!;
    [Authored] SpriteSheet pictures = null!;
    [Authored] DefaultButton createAllianceButton = null!;
    [Authored] DefaultButton updateAllianceButton = null!;
    [Authored] Text createAllianceCostLabel = null!;
    [Authored] Image createAllianceCostIcon = null!;

    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IAllianceService service = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;

    /// <summary>Kept in case the founder goes back a step and returns.</summary>
    int temporaryIconId, temporaryCrestId;

    protected override void OnOpening()
    {
        messageHub.UpdateNavigation(LocaKeys.Base.AllianceSetDetailsPanel.NavBarTitle, GoBack);
        panelHeaderLabel.Content =
            $"{Loca.GetText(LocaKeys.Base.AllianceSetDetailsPanel.Header)} {CurrentAllianceSetupStep}/{AllianceSetDetailsPanelPresenter.TotalAllianceSetupSteps}";
        createAllianceCostLabel.ShowCost(createAllianceCostIcon, alliances.GetAllianceConfigurationDefinition().Costs, resources, icons);
    }

    protected override void OnSetInitialData()
    {
        createAllianceButton.Owner.SetActive(!UiData.IsUpdate);
        updateAllianceButton.Owner.SetActive(UiData.IsUpdate);
        createAllianceButton.Interactable = updateAllianceButton.Interactable = true;
        allianceNameLabel.Content = $"<uppercase>{Text.Escape(UiData.AllianceSettings.Name)}</uppercase>";
        if (UiData.IsUpdate && alliances.Alliance?.AllianceSettings is { } present)
            (temporaryIconId, temporaryCrestId) = (present.IconId, present.CrestId);
        allianceBannerView.SetIconAndCrest(icons, temporaryIconId, temporaryCrestId, animate: false);
        ShowChoices();
    }

    void ShowChoices()
    {
        ShowChoices(symbols, SymbolName, temporaryIconId, OnAllianceSymbolChanged);
        ShowChoices(shields, ShieldName, temporaryCrestId, OnAllianceShieldChanged);
    }

    void ShowChoices(RowList rows, string name, int chosen, Action<Sprite> onChosen) => rows.Show<AlliancePictureChoice, Sprite>(
        [.. pictures.Sprites.Where(sprite => sprite.Name.StartsWith(name, StringComparison.Ordinal)).OrderBy(GetNumber)],
        (row, sprite) => row.Show(sprite, GetNumber(sprite) == chosen, () => onChosen(sprite)));

    static int GetNumber(Sprite sprite) => int.Parse(sprite.Name.AsSpan(sprite.Name.LastIndexOf('_') + 1), CultureInfo.InvariantCulture);

    public void OnAllianceSymbolChanged(Sprite sprite)
    {
        temporaryIconId = GetNumber(sprite);
        allianceBannerView.SetIconSprite(sprite, animate: true);
        ShowChoices();
    }

    public void OnAllianceShieldChanged(Sprite sprite)
    {
        temporaryCrestId = GetNumber(sprite);
        allianceBannerView.SetCrestSprite(sprite, animate: true);
        ShowChoices();
    }

    [AuthoredAction] public void CreateAlliance() => Finish(createAllianceButton, service.CreateAlliance);
    [AuthoredAction] public void UpdateAlliance() => Finish(updateAllianceButton, service.ChangeAllianceSettings);

    void Finish(DefaultButton button, Action<AllianceSettingsVO> send)
    {
        button.Interactable = false;
        var settings = UiData.AllianceSettings;
        (settings.IconId, settings.CrestId) = (temporaryIconId, temporaryCrestId);
        send(settings);
        ui.Open(new AlliancePanelUiData(AlliancePanelTab.Overview, settings));
        Close();
    }

    [AuthoredAction]
    public void GoBack()
    {
        Close();
        if (UiData.IsUpdate)
            ui.Open(new AlliancePanelUiData(AlliancePanelTab.Members));
        else
            ui.Open(new AllianceSetDetailsUiData(UiData.AllianceSettings, IsUpdate: false));
    }
}

public sealed record AllianceSetBannerUiData(AllianceSettingsVO AllianceSettings, bool IsUpdate) : IUiData<AllianceSetBannerUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.AllianceSetBannerPanel;
    public static AllianceSetBannerUiData Sample => new(new() { Name = "The Golden Ladles", Locale = nameof(Locale.Unknown) }, IsUpdate: false);
}

/// <summary>A symbol or shield to choose.</summary>
public sealed class AlliancePictureChoice : Component
{
    [Authored] Image picture = null!;
    [Authored] SceneObject mark = null!;

    Action? choose;

    public void Show(Sprite sprite, bool isChosen, Action onChosen)
    {
        choose = onChosen;
        picture.Sprite = sprite;
        mark.SetActive(isChosen);
    }

    [AuthoredAction] public void Choose() => choose?.Invoke();
}
