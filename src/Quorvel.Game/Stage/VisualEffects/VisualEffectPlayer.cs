using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Plays an effect when its object is enabled.</summary>
public sealed class VisualEffectPlayer : Component
{
    [Authored(From = Search.Self)] VisualEffectTrigger trigger = null!;

    [Authored] public VisualEffectDefinition Effect { get; private set; } = null!;
    [Authored] public bool PlayOnEnable { get; private set; } = true;

    protected override void OnEnabled()
    {
        if (PlayOnEnable)
            Play();
    }

    [AuthoredAction] public void Play() => trigger.Spawn(Effect);
}
