using Quorvel.Engine;

namespace Quorvel.Gallery;

/// <summary>Leads from one room of the gallery to the next.</summary>
sealed class GalleryDoor : Component
{
    [AuthoredAction]
    public void Open(string scene) => Scenes.Load(scene, SceneLoadMode.Single);
}
