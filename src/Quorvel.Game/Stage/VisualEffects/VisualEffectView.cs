using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>
/// An instance of an effect, controlled by <see cref="VisualEffectService"/>. The effects of a battle follow the simulation and have their own
/// view: VisualEffectView in Battle/Figures.
/// </summary>
[AuthoredType("SceneEffectView")]
public sealed class VisualEffectView : Component
{
    readonly List<ParticleSystem> particleSystems = [];
    readonly List<ClipPlayer> animations = [];

    VisualEffectDefinition? effect;
    VisualEffectSpawnParameters? parameters;
    float lifeTime;

    [Authored] public ActionList<VisualEffectStartEventArgs> VisualEffectStarted { get; private set; } = new();
    [Authored] public ActionList<VisualEffectView> VisualEffectEnded { get; private set; } = new();
    public bool IsLooping { get; set; }

    public bool IsFinished => effect is not null && !IsLooping && lifeTime > effect.Duration;
    bool PlayChildren => effect is { PlayChildren: true };

    protected override void OnCreated()
    {
        FindAll(particleSystems, inactive: true);
        FindAll(animations, inactive: true);
    }

    public void Restart(VisualEffectDefinition definition, VisualEffectSpawnParameters? spawnParameters)
    {
        (effect, parameters, lifeTime, IsLooping) = (definition, spawnParameters, 0, definition.Loop);
        if (definition.Reparent)
            UpdateParent();
        else
            UpdateTransform();
        Play();
        VisualEffectStarted.Invoke(new(this, definition, spawnParameters));
    }

    public void Play()
    {
        foreach (var particles in particleSystems)
            particles.Play(PlayChildren);
        foreach (var animation in animations)
            animation.Play();
    }

    /// <summary>Stops emitting. Existing particles run out.</summary>
    public void Stop()
    {
        foreach (var particles in particleSystems)
            particles.Stop(PlayChildren);
        foreach (var animation in animations)
            animation.Stop();
        if (IsLooping)
            (lifeTime, IsLooping) = (0, false);
    }

    public void Clear()
    {
        foreach (var particles in particleSystems)
        {
            if (particles.IsAlive())
                particles.Clear(PlayChildren);
        }
        VisualEffectEnded.Invoke(this);
    }

    public void Tick()
    {
        if (effect is { FollowTransform: true, Reparent: false })
            UpdateTransform();
        if (!IsFinished)
            lifeTime += Time.Delta;
    }

    public void UpdateParent()
    {
        if (effect is null || parameters?.ReferenceTransform is not { } reference || Transform.Parent == reference)
            return;
        Transform.SetParent(reference, keepWorldPlacement: false);
        Transform.LocalPosition = effect.PositionOffset;
        Transform.LocalEuler = effect.RotationOffset;
    }

    public void UpdateTransform()
    {
        if (!Owner.IsAlive() || effect is null || parameters is null)
            return;
        var offset = Maths.FromEuler(effect.RotationOffset);
        if (!effect.FollowTransform)
        {
            var rotation = Maths.FromEuler(parameters.Rotation);
            Transform.Position = parameters.Position + System.Numerics.Vector3.Transform(effect.PositionOffset, rotation);
            Transform.LocalRotation = rotation * offset;
            return;
        }
        if (parameters.ReferenceTransform is not { } reference || !reference.Owner.IsAlive())
            return;
        Transform.Position = reference.Position + reference.TransformVector(effect.PositionOffset);
        if (effect.UseRotation)
            Transform.Rotation = reference.Rotation * offset;
        if (effect.UseScale)
            Transform.LocalScale = reference.LocalScale;
    }
}
