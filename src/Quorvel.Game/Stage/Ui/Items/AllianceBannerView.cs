using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>An alliance's symbol on its shield.</summary>
public sealed class AllianceBannerView : Component
{
    [Authored] Image icon = null!;
    [Authored] Image crest = null!;
    [Authored] ClipPlayer? spriteSetAnimation;

    public void SetActive(bool isActive) => icon.Enabled = crest.Enabled = isActive;

    public void SetIconAndCrest(Sprite? iconSprite, Sprite? crestSprite, bool animate)
    {
        SetIconSprite(iconSprite, animate: false);
        SetCrestSprite(crestSprite, animate);
    }

    public void SetIconSprite(Sprite? sprite, bool animate)
    {
        icon.Sprite = sprite;
        PlayAnim(animate);
    }

    public void SetCrestSprite(Sprite? sprite, bool animate)
    {
        crest.Sprite = sprite;
        PlayAnim(animate);
    }

    public void SetIconAndCrest(IconFactory icons, int iconIndex, int crestIndex, bool animate) =>
        SetIconAndCrest(icons.GetAllianceIcon(iconIndex), icons.GetAllianceCrest(crestIndex), animate);

    void PlayAnim(bool animate)
    {
        if (animate)
            spriteSetAnimation?.Play();
    }
}
