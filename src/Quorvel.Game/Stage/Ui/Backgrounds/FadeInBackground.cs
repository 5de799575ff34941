using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Gradually darkens what is behind it.</summary>
public sealed class FadeInBackground : Component
{
    [Authored(From = Search.Self)] Image backgroundImage = null!;
    [Authored] float targetAlpha = 0.5f;
    [Authored] float fadeTime = 0.2f;

    protected override void OnEnabled()
    {
        Tween.Kill(backgroundImage);
        backgroundImage.Color = Color.Black.WithAlpha(0);
        backgroundImage.TweenAlpha(targetAlpha, fadeTime);
    }
}
