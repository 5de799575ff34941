using Quorvel.Castle;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Academy;

/// <summary>The castle's door to the academy.</summary>
sealed class HeroAcademy : RoomImplementation
{
    [Inject] readonly IUiService ui = null!;

    public override bool OnRoomInteraction(bool isLocked)
    {
        if (!isLocked)
            ui.OpenUi(UiViews.Catalogue.HeroAcademyPanel);
        return !isLocked;
    }
}
