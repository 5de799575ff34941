using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Academy;

/// <summary>The room where heroes are viewed and upgraded, but not assigned to the deck.</summary>
public sealed class HeroAcademyPresenter : UiPresenter
{
    [Authored] UnitCollection collection = null!;

    protected override void OnLoaded() => collection.InfoPopup = UiViews.Catalogue.HeroInfoPopup;

    public override void OnBackKey()
    {
        if (!collection.StepBack())
            Close();
    }
}
