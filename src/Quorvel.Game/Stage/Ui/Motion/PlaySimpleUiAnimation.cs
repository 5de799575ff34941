using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Ui;

/// <summary>A step that lets a view move.</summary>
sealed class PlaySimpleUiAnimation : AbstractAnimationStepSingleShot
{
    [Authored] SimpleUiAnimation simpleUiAnimation = null!;

    /// <summary>Off: it only goes back to its start.</summary>
    [Authored] bool play = true;

    protected override void OnStartAnimation()
    {
        simpleUiAnimation.Stop(reset: true);
        if (play) simpleUiAnimation.Play(backwards: false);
    }
}
