using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Asks whether the game is liked.</summary>
public sealed class AppRatingPopupPresenter : UiPresenter
{
    [Inject] readonly IApplicationService application = null!;

    [AuthoredAction]
    public void OnRateClicked()
    {
        application.ShowRating();
        Close();
    }
}
