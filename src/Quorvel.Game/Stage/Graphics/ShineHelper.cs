using Quorvel.Engine;
using Quorvel.SceneObjects;

namespace Quorvel.Graphics;

/// <summary>Names the object that shines when this component's object, or one above it, is highlighted.</summary>
public sealed class ShineTarget : Component
{
    [Authored] public SceneObject? Target { get; internal set; }
}

/// <summary>A component that names the part of its object that shines.</summary>
public class ShinySceneObject : Component
{
    [Authored] public SceneObject? ShineTarget { get; private set; }
}

/// <summary>Highlights objects with a moving band of light, to invite a tap.</summary>
public static class ShineHelper
{
    /// <summary>Does nothing if the object is destroyed or has no part that can shine.</summary>
    public static void ToggleShine(SceneObject? sceneObject, bool enabled)
    {
        if (!sceneObject.IsAlive())
            return;
        var target = sceneObject.TryGet(out ShinySceneObject? shiny) && shiny.ShineTarget is { } part ? part
            : sceneObject.TryGetComponentInChildren(out ShineTarget? shine) && shine.Target is { } below ? below
            : sceneObject.Get<Image>() is null ? null : sceneObject;
        if (!target.IsAlive())
            return;
        if (enabled)
            StartShine(target);
        else
            StopShine(target);
    }

    public static void StartShine(SceneObject sceneObject)
    {
        var shine = sceneObject.Get<ShineEffect>();
        if (shine is null)
        {
            shine = sceneObject.Add<ShineEffect>();
            shine.Width = 0.365f;
            shine.Rotation = 113;
            shine.Softness = 0.736f;
            shine.Brightness = 0.431f;
            shine.Gloss = 0.885f;
            shine.Duration = 0.5f;
            shine.Loop = true;
            shine.LoopDelay = 1.5f;
        }
        shine.PlayAndEnable();
    }

    public static void StopShine(SceneObject sceneObject) => sceneObject.Get<ShineEffect>()?.StopAndDisable();
}

public static class UiShineExtensions
{
    public static void PlayAndEnable(this ShineEffect shine)
    {
        shine.Enabled = true;
        shine.Play();
    }

    public static void StopAndDisable(this ShineEffect shine)
    {
        shine.Stop();
        shine.Enabled = false;
    }
}
