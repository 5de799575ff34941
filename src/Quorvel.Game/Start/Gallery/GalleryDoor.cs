using Quorvel.Engine;

namespace Quorvel.Gallery;

/// <summary>Opens another scene of the gallery.</summary>
sealed class GalleryDoor : Component
{
    [AuthoredAction]
    public void Open(string scene) => Scenes.Load(scene, SceneLoadMode.Single);
}
