using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Castle;

/// <summary>The castle's door to a room that fills the whole screen.</summary>
sealed class RoomWithScreen : RoomImplementation
{
    /// <summary>Its name in the catalogue of views.</summary>
    [Authored] string view = "";

    [Inject] readonly IUiService ui = null!;

    AssetReferenceUiDefinition screen = null!;

    protected override void OnCreated() => screen = UiViews.Catalogue.Find(view) ?? throw new ArgumentException($"{Owner} leads to {view}, and no view is called so.");

    public override bool OnRoomInteraction(bool isLocked)
    {
        if (!isLocked)
            ui.OpenUi(screen);
        return !isLocked;
    }
}
