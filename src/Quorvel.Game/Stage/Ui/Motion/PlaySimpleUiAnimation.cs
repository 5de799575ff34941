using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Ui;

/// <summary>An animation step that plays a <see cref="SimpleUiAnimation"/>.</summary>
sealed class PlaySimpleUiAnimation : AbstractAnimationStepSingleShot
{
    [Authored] SimpleUiAnimation simpleUiAnimation = null!;

    /// <summary>If false, the animation is only reset to its start.</summary>
    [Authored] bool play = true;

    protected override void OnStartAnimation()
    {
        simpleUiAnimation.Stop(reset: true);
        if (play) simpleUiAnimation.Play(backwards: false);
    }
}
