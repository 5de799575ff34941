using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Settings;

/// <param name="OnLocaleChosen">Must close the popup, if it should close.</param>
/// <param name="CurrentLocale">The initial selection; <see cref="Locale.Unknown"/> stands for all languages.</param>
/// <param name="ShowLocalizedLanguageNames">Shows names in the player's language: "German" instead of "Deutsch".</param>
public sealed record LanguageSelectionPopupUiData(
    IReadOnlyList<Locale> Locales, Action<Locale> OnLocaleChosen, Locale CurrentLocale, bool ShowAllLanguagesOption, bool ShowLocalizedLanguageNames)
    : IUiData<LanguageSelectionPopupUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.LanguageSelectionPopup;

    public static LanguageSelectionPopupUiData Sample => new(
        LocalizationService.Instance.AvailableLanguages, _ => { }, Locale.en_DK, ShowAllLanguagesOption: false, ShowLocalizedLanguageNames: false);
}

/// <summary>Lets the player select one of several languages.</summary>
public sealed class LanguageSelectionPopupPresenter : UiPresenter<LanguageSelectionPopupUiData>
{
    /// <summary>Longer lists use two columns.</summary>
    const int LongestColumn = 5;

    [Authored] RowList languages = null!;
    [Authored] GridGroup grid = null!;
    [Authored] float columnWidth = 406, onlyColumnWidth = 830;

    /// <summary>Animated heroes that decorate the popup.</summary>
    [Authored] AnimatedIconView[] guests = [];
    [Authored] string[] guestIds = [];

    Locale? chosen;

    protected override void OnOpening()
    {
        for (int i = 0; i < guests.Length; i++)
            guests[i].LoadAndPlayUnit(guestIds[i], Animations.UnitAnimations.Idle, showBackground: false);
    }

    protected override void OnClosed()
    {
        foreach (var guest in guests)
            guest.UnloadAsset();
    }

    protected override void OnSetInitialData()
    {
        chosen = UiData.CurrentLocale;
        Show();
    }

    void Show()
    {
        Locale[] shown = [.. UiData.ShowAllLanguagesOption ? (Locale[])[Locale.Unknown] : [], .. UiData.Locales];
        bool oneColumn = shown.Length <= LongestColumn;
        (grid.ConstraintCount, grid.CellSize) = (oneColumn ? 1 : 2, grid.CellSize with { X = oneColumn ? onlyColumnWidth : columnWidth });
        languages.Show<LanguageToggleView, Locale>(shown, (row, locale) => row.Show(
            Loca.GetLocaleName(locale, UiData.ShowLocalizedLanguageNames && locale != Locale.Unknown), locale == chosen, () => Choose(locale)));
    }

    void Choose(Locale locale)
    {
        chosen = locale;
        Show();
    }

    /// <summary>No-op if the selected language is not in the list, which is possible initially.</summary>
    [AuthoredAction]
    public void OnConfirm()
    {
        if (chosen is { } locale && (UiData.Locales.Contains(locale) || UiData.ShowAllLanguagesOption && locale == Locale.Unknown))
            UiData.OnLocaleChosen(locale);
    }
}

/// <summary>A selectable row of the language list.</summary>
public sealed class LanguageToggleView : Component
{
    [Authored] Text languageText = null!;
    [Authored] SceneObject activeState = null!;
    [Authored] SceneObject nonActiveState = null!;

    Action? choose;

    internal void Show(string name, bool isActive, Action onClick)
    {
        (languageText.Content, choose) = (name, onClick);
        activeState.SetActive(isActive);
        nonActiveState.SetActive(!isActive);
    }

    [AuthoredAction] public void Choose() => choose?.Invoke();
}
