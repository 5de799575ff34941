using Quorvel.Castle;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Training;

/// <summary>The castle's door to the training room.</summary>
sealed class TrainingRoom : RoomImplementation
{
    [Inject] readonly IUiService ui = null!;

    public override bool OnRoomInteraction(bool isLocked)
    {
        if (!isLocked)
            ui.OpenUi(UiViews.Catalogue.TrainingRoomPanel);
        return !isLocked;
    }
}
