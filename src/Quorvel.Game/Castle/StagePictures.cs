using Quorvel.Assets;
using Quorvel.Engine;

namespace Quorvel.Castle;

/// <summary>Manages the stage's pictures. Each container holds one at most.</summary>
static class StagePictures
{
    internal static void Show(SceneObject picture, Transform container) => picture.Transform.SetParent(container, false);

    internal static void Remove(IAssetLoader assets, Transform container)
    {
        if (container.ChildCount > 0)
            assets.ReleaseAssetInstance(container.GetChild(0).Owner);
    }
}
