using System.Numerics;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.VisualEffects;

/// <summary>Animates the properties of a material along curves.</summary>
sealed class VFX_MaterialPropertiesAnimationOverTime : Component
{
    public sealed class AnimationGroup
    {
        [Authored] public string MaterialPropertyName = "";

        /// <summary>The property is a float. Only the first curve is used.</summary>
        [Authored] public bool SetAFloatValue;
        [Authored] public Curve? TimeCurveX, TimeCurveY, TimeCurveZ, TimeCurveW;

        internal Vector4 Evaluate(float t) => new(At(TimeCurveX, t), At(TimeCurveY, t), At(TimeCurveZ, t), At(TimeCurveW, t));

        static float At(Curve? curve, float t) => curve?.Evaluate(t) ?? 0;
    }

    /// <summary>Use the material of the image on this object instead of the renderer's.</summary>
    [Authored] bool getMaterialFromImage;
    [Authored] bool activateAnimation = true, looping;
    [Authored] float timeSpeed = 1;
    [Authored] List<AnimationGroup> animateProperties = [];

    Material? targetMaterial;
    float currentTime;

    protected override void OnStart() => targetMaterial = getMaterialFromImage ? Get<Graphic>().CloneMaterial() : Get<Renderer>()?.Material;

    protected override void OnEnabled() => currentTime = 0;

    protected override void OnUpdate(float dt)
    {
        if (!activateAnimation || targetMaterial is null)
            return;
        currentTime += dt;
        float t = currentTime * timeSpeed;
        if (looping)
            t -= MathF.Floor(t);
        foreach (var group in animateProperties)
        {
            var value = group.Evaluate(t);
            int property = Material.Id(group.MaterialPropertyName);
            if (group.SetAFloatValue)
                targetMaterial.SetFloat(property, value.X);
            else
                targetMaterial.SetVector(property, value);
        }
    }
}
