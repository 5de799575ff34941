using System.Globalization;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <param name="LastLogin">The last login to the other account.</param>
public sealed record AccountConflictData(DateTime LastLogin, Action? OnKeep, Action? OnSwitch) : IUiData<AccountConflictData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.AccountConflictPopup;
    public static AccountConflictData Sample => new(new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc), null, null);
}

/// <summary>Asks which account to use when a newly linked login belongs to another account of the player.</summary>
public sealed class AccountConflictPopupPresenter : UiPresenter<AccountConflictData>
{
    [Authored] Text lastLogin = null!;

    protected override void OnSetInitialData() => lastLogin.Content = Loca.GetText(
        LocaKeys.Base.Alerts.SingleSignOn.AccountConflict.LastLogin, [UiData.LastLogin.ToLocalTime().ToString("d", CultureInfo.CurrentCulture)]);

    [AuthoredAction] public void Keep() => Answer(UiData.OnKeep);
    [AuthoredAction] public void Switch() => Answer(UiData.OnSwitch);

    void Answer(Action? action)
    {
        Close();
        action?.Invoke();
    }
}
