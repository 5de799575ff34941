using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Gives a picture one of several looks.</summary>
public sealed class ImageStateSelector : Component
{
    [Authored(From = Search.Self)] Image targetImage = null!;
    [Authored] List<Sprite> stateSprites = [];

    public int AvailableStates => stateSprites.Count;

    public void SetState(int index) => targetImage.Sprite = stateSprites[index];

    /// <summary>Without such a sprite it stays as it is.</summary>
    public void SetState(string spriteName)
    {
        if (stateSprites.FindLast(sprite => sprite.Name == spriteName) is { } found)
            targetImage.Sprite = found;
    }
}
