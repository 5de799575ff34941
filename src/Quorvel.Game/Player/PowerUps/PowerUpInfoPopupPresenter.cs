using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.PowerUps;

/// <param name="OpenNextAction">Turns to the next power-up, or to the one before.</param>
public sealed record PowerUpViewData(PowerUpDefinition Definition, Sprite? Icon, bool Locked, Action<PowerUpDefinition, bool>? OpenNextAction = null)
    : IUiData<PowerUpViewData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.PowerupInfoPopup;
    public static PowerUpViewData Sample => new(new PowerUpDefinition(PowerUpIds.ManaRush), null, Locked: true);
}

/// <summary>What a power-up does.</summary>
public sealed class PowerUpInfoPopupPresenter : UiPresenter<PowerUpViewData>
{
    [Authored] PowerUpItemView itemView = null!;
    [Authored] Text titleText = null!;

    /// <summary>On the covered dish.</summary>
    [Authored] Text unlockConditionText = null!;
    [Authored] HorizontalAnimatedSwipeComponent swipe = null!;

    protected override void OnSetInitialData()
    {
        itemView.SetView(UiData);
        titleText.Content = UiData.Definition.GetLocalizedName();
        unlockConditionText.Content = Loca.GetText(LocaKeys.Features.Rooms.unlock_condition, [UiData.Definition.UnlockTrophies]);
        swipe.SetSwipeUpdateActions(() => UiData.OpenNextAction?.Invoke(UiData.Definition, false), () => UiData.OpenNextAction?.Invoke(UiData.Definition, true));
    }

    protected override void OnClosing() => swipe.Reset();
}
