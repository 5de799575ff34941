using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Switches an image between several sprites.</summary>
public sealed class ImageStateSelector : Component
{
    [Authored(From = Search.Self)] Image targetImage = null!;
    [Authored] List<Sprite> stateSprites = [];

    public int AvailableStates => stateSprites.Count;

    public void SetState(int index) => targetImage.Sprite = stateSprites[index];

    /// <summary>Does nothing if there is no such sprite.</summary>
    public void SetState(string spriteName)
    {
        if (stateSprites.FindLast(sprite => sprite.Name == spriteName) is { } found)
            targetImage.Sprite = found;
    }
}
