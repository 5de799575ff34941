using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

public sealed record LockedFeatureUiData(string FeatureName, string Age, bool IsImplemented) : IUiData;

public sealed class LockedFeaturePopupPresenter : UiPresenter<LockedFeatureUiData>
{
    [Authored] Text featureText = null!;
    [Authored] Text lockedText = null!;
    [Authored] DefaultButton closeButton = null!;

    protected override void OnLoaded() => closeButton.OnClick.Add(Close);

    protected override void OnSetInitialData()
    {
        featureText.Content = UiData.FeatureName;
        lockedText.Content = Loca.GetText(LocaKeys.Base.LockedFeaturePopup.UnlockDescription, [UiData.FeatureName]);
    }
}
