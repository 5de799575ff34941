using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Settings;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>The first of two steps: name, description, admission and language.</summary>
public sealed class AllianceSetDetailsPanelPresenter : UiPresenter<AllianceSetDetailsUiData>
{
    internal const int CurrentAllianceSetupStep = 1, TotalAllianceSetupSteps = 2;

    [Authored] Text panelHeaderLabel = null!;
    [Authored] GenericValidatedTextView allianceNameField = null!;
    [Authored] GenericValidatedTextView allianceDescField = null!;
    [Authored] GenericSpinPickerView allianceAdmissionPicker = null!;
    [Authored] Text selectedLanguageLabel = null!;
    [Authored] DefaultButton continueButton = null!;

    [Inject] readonly ILocalizationService localization = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly ITextValidationService texts = null!;

    AllianceSettingsVO currentAllianceSettings = new();
    string? initialAllianceName, initialDescription;
    bool isTextValidationInProgress, isAllianceNameValid, isAllianceDescValid;

    protected override void OnOpening()
    {
        messageHub.Subscribe<TextValidationMessages.TextsValidated>(OnTextsValidated, this);
        messageHub.UpdateNavigation(LocaKeys.Base.AllianceSetDetailsPanel.NavBarTitle, GoBack);
    }

    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    protected override void OnSetInitialData()
    {
        isTextValidationInProgress = false;
        var given = UiData.AllianceSettings;
        (initialAllianceName, initialDescription) = (given?.Name, given?.Description);
        // A copy, so that going back changes nothing.
        currentAllianceSettings = new()
        {
            Name = given?.Name ?? "", Description = given?.Description ?? "", Locale = given?.Locale ?? nameof(Locale.Unknown),
            IconId = given?.IconId ?? 0, CrestId = given?.CrestId ?? 0, AdmissionType = given?.AdmissionType ?? AllianceAdmissionType.Open,
        };
        panelHeaderLabel.Content = $"{Loca.GetText(LocaKeys.Base.AllianceSetDetailsPanel.Header)} {CurrentAllianceSetupStep}/{TotalAllianceSetupSteps}";

        SetUp(allianceNameField, "ALLIANCE_NAME", currentAllianceSettings.Name, isValid => isAllianceNameValid = isValid, texts.ValidateDisplayName);
        SetUp(
            allianceDescField, "ALLIANCE_DESCRIPTION", currentAllianceSettings.Description, isValid => isAllianceDescValid = isValid,
            text => texts.ValidateTextContent(text) ? "" : Loca.GetText(LocaKeys.Base.Generic.ErrorNotAllowedChars));
        allianceAdmissionPicker.SetData(
            index =>
            {
                currentAllianceSettings.AdmissionType = (AllianceAdmissionType)index;
                return Loca.GetAllianceAdmissionType(currentAllianceSettings.AdmissionType);
            },
            Enum.GetValues<AllianceAdmissionType>().Length, (int)currentAllianceSettings.AdmissionType, areButtonsActive: true);
        ShowLanguage();
    }

    void SetUp(GenericValidatedTextView field, string rules, string text, Action<bool> onValidated, Func<string, string> validate)
    {
        var limits = definitions.GetOrCreate<TextValidationConfigurationDefinition>(rules);
        field.SetData(
            isValid =>
            {
                onValidated(isValid);
                UpdateContinueButton();
            },
            validate, text, limits.MinLength, limits.MaxLength);
    }

    void UpdateContinueButton() =>
        continueButton.SetInteractable(!isTextValidationInProgress && isAllianceNameValid && isAllianceDescValid, desaturateOnDisable: true);

    void ShowLanguage() => selectedLanguageLabel.Content = Loca.GetLocaleName(currentAllianceSettings.Locale);

    [AuthoredAction]
    public void SelectLanguage() => ui.Open(new LanguageSelectionPopupUiData(
        localization.AvailableLanguages,
        locale =>
        {
            currentAllianceSettings.Locale = locale.ToString();
            ShowLanguage();
            ui.CloseUi(UiViews.Catalogue.LanguageSelectionPopup);
        },
        Locale.Unknown, ShowAllLanguagesOption: true, ShowLocalizedLanguageNames: false));

    [AuthoredAction]
    public void Continue()
    {
        List<TextValidationElementRequestVO> changed = [];
        if (allianceNameField.Text != initialAllianceName)
            changed.Add(new(TextValidationTypeConstants.AllianceName, allianceNameField.Text));
        if (allianceDescField.Text != initialDescription)
            changed.Add(new(TextValidationTypeConstants.AllianceDescription, allianceDescField.Text));
        if (changed.Count == 0)
        {
            FinishStep();
            return;
        }

        isTextValidationInProgress = true;
        UpdateContinueButton();
        texts.SendValidationRequest(new(changed));
    }

    void OnTextsValidated(TextValidationMessages.TextsValidated message)
    {
        isTextValidationInProgress = false;
        UpdateContinueButton();
        var answers = message.TextValidationsResponse.ValidationElements;
        var name = answers.Find(answer => answer.TextValidationType == TextValidationTypeConstants.AllianceName);
        var description = answers.Find(answer => answer.TextValidationType == TextValidationTypeConstants.AllianceDescription);
        if (description is not null)
            allianceDescField.Text = description.SanitizedText;
        if (name is { Error: not TextValidationError.NoError })
        {
            allianceNameField.Text = name.SanitizedText;
            allianceNameField.ShowError(Loca.GetText(name.Error == TextValidationError.IsOccupied
                ? LocaKeys.Base.AllianceSetDetailsPanel.NameAlreadyExists : LocaKeys.Base.AllianceSetDetailsPanel.NameNotAllowed));
            return;
        }

        if (description is null or { Error: TextValidationError.NoError })
            FinishStep();
    }

    void FinishStep()
    {
        (currentAllianceSettings.Name, currentAllianceSettings.Description) = (allianceNameField.Text, allianceDescField.Text);
        ui.Open(new AllianceSetBannerUiData(currentAllianceSettings, UiData.IsUpdate));
        Close();
    }

    [AuthoredAction]
    public void GoBack()
    {
        Close();
        if (UiData.IsUpdate)
            ui.Open(new AlliancePanelUiData(AlliancePanelTab.Members));
        else
            ui.OpenUi(UiViews.Catalogue.AllianceLandingPanel);
    }
}

/// <param name="AllianceSettings">Null for a new alliance without settings.</param>
/// <param name="IsUpdate">Whether the alliance exists already.</param>
public sealed record AllianceSetDetailsUiData(AllianceSettingsVO? AllianceSettings, bool IsUpdate) : IUiData<AllianceSetDetailsUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.AllianceSetDetailsPanel;
    public static AllianceSetDetailsUiData Sample => new(AllianceSettings: null, IsUpdate: false);
}
