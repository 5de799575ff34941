using Quorvel.Engine;

namespace Quorvel.Castle;

/// <summary>A room's appearance in one stage of the castle.</summary>
public sealed class RoomStageView : Component
{
    readonly List<SpriteRenderer> renderers = [];

    [Authored] List<SceneObject> hideWhenLocked = [];
    [Authored] List<SpriteRenderer> ignoreLocked = [];
    [Authored] Material? spriteDefault, spriteDesaturated;

    public void UpdateLockedStatus(bool isLocked)
    {
        foreach (var part in hideWhenLocked)
            part.SetActive(!isLocked);
        FindAll(renderers);
        foreach (var picture in renderers)
        {
            if (!ignoreLocked.Contains(picture))
                picture.SharedMaterial = isLocked ? spriteDesaturated : spriteDefault;
        }
    }
}
