using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

public sealed record LockedFeatureUiData(string FeatureName, string Age, bool IsImplemented) : IUiData<LockedFeatureUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.LockedFeaturePopup;
    public static LockedFeatureUiData Sample => new("Alliances", "", IsImplemented: false);
}

public sealed class LockedFeaturePopupPresenter : UiPresenter<LockedFeatureUiData>
{
    [Authored] Text featureText = null!;
    [Authored] Text lockedText = null!;

    protected override void OnSetInitialData()
    {
        featureText.Content = UiData.FeatureName;
        lockedText.Content = Loca.GetText(LocaKeys.Base.LockedFeaturePopup.UnlockDescription, [UiData.FeatureName]);
    }
}
