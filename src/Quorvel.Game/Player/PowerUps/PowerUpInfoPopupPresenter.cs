using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.PowerUps;

/// <param name="OpenNextAction">Opens the next power-up (true) or the previous one (false).</param>
public sealed record PowerUpViewData(PowerUpDefinition Definition, Sprite? Icon, bool Locked, Action<PowerUpDefinition, bool>? OpenNextAction = null)
    : IUiData<PowerUpViewData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.PowerupInfoPopup;
    public static PowerUpViewData Sample => new(new PowerUpDefinition(PowerUpIds.ManaRush), null, Locked: true);
}

/// <summary>Shows a power-up's description.</summary>
public sealed class PowerUpInfoPopupPresenter : UiPresenter<PowerUpViewData>
{
    [Authored] PowerUpItemView itemView = null!;
    [Authored] Text titleText = null!;

    /// <summary>On the cover of a locked power-up.</summary>
    [Authored] Text unlockConditionText = null!;
    [Authored] HorizontalAnimatedSwipeComponent swipe = null!;

    protected override void OnSetInitialData()
    {
        itemView.SetView(UiData);
        titleText.Content = UiData.Definition.GetLocalizedName();
        // As a string, because numbers are shortened: 1350 would be 1.3K.
        unlockConditionText.Content = Loca.GetText(LocaKeys.Features.Rooms.unlock_condition, [$"{UiData.Definition.UnlockTrophies}"]);
        swipe.SetSwipeUpdateActions(() => UiData.OpenNextAction?.Invoke(UiData.Definition, false), () => UiData.OpenNextAction?.Invoke(UiData.Definition, true));
    }

    protected override void OnClosing() => swipe.Reset();
}
