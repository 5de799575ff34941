using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Castle;

/// <summary>A room that opens a full-screen view when tapped.</summary>
sealed class RoomWithScreen : RoomImplementation
{
    /// <summary>The name of the view in the catalogue.</summary>
    [Authored] string view = "";

    [Inject] readonly IUiService ui = null!;

    AssetReferenceUiDefinition screen = null!;

    protected override void OnCreated() => screen = UiViews.Catalogue.Find(view) ?? throw new ArgumentException($"{Owner} opens the view {view}, which does not exist.");

    public override bool OnRoomInteraction(bool isLocked)
    {
        if (!isLocked)
            ui.OpenUi(screen);
        return !isLocked;
    }
}
