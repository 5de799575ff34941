using System.Collections;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Quests;

/// <summary>A task's icon, with an optional smaller one for the action. Loads and releases the required sprite sheets.</summary>
public sealed class QuestIcon : Component
{
    [Authored] Image mainImage = null!;
    [Authored] Image extraImage = null!;
    [Inject] readonly ISpriteProvider sprites = null!;

    readonly List<string> heldCategories = [];

    public void Setup(TaskIcon mainIcon, TaskIcon? extraIcon)
    {
        Release();
        StartRoutine(Load(mainImage, mainIcon));
        extraImage.Owner.SetActive(extraIcon is not null);
        if (extraIcon is { } extra)
            StartRoutine(Load(extraImage, extra));
    }

    IEnumerator Load(Image image, TaskIcon icon)
    {
        yield return sprites.PreloadSpriteType(icon.Category);
        heldCategories.Add(icon.Category);
        image.Sprite = sprites.GetSprite(icon.SpriteId, icon.Category);
    }

    void Release()
    {
        StopAllRoutines();
        heldCategories.ForEach(sprites.ReleaseSpriteType);
        heldCategories.Clear();
    }

    protected override void OnDisabled() => Release();
}
