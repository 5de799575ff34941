using System.Globalization;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <param name="LastLogin">Into the other account.</param>
public sealed record AccountConflictData(DateTime LastLogin, Action? OnKeep, Action? OnSwitch) : IUiData<AccountConflictData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.AccountConflictPopup;
    public static AccountConflictData Sample => new(new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc), null, null);
}

/// <summary>The login that the player has just linked leads to another account of his: he says with which one he goes on.</summary>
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
