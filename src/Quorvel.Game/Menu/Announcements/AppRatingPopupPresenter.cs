using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Asks whether the player likes the game.</summary>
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
