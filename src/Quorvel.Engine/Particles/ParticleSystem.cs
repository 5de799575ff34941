using System.Numerics;

namespace Quorvel.Engine;

public enum ParticleShape { Point, Circle, Cone, Box }

/// <summary>Whether existing particles move along with their system.</summary>
public enum ParticleSpace { Local, World }

/// <summary>Emits many particles at once.</summary>
[AuthoredType]
public record struct ParticleBurst
{
    /// <summary>Seconds after the start of a run.</summary>
    [Authored] public float Time { get; set; }
    [Authored] public int Count { get; set; }

    /// <summary>The number of repetitions per run; 0 counts as 1.</summary>
    [Authored] public int Cycles { get; set; }

    /// <summary>Seconds between two repetitions.</summary>
    [Authored] public float Interval { get; set; }
}

/// <summary>Emits small pictures, such as sparks, dust, stars or confetti.</summary>
public sealed class ParticleSystem : Renderer
{
    struct Particle
    {
        public Vector2 Position, Velocity;
        public float Age, Lifetime, Size, Rotation, Spin;
        public Color Color;
        public int Picture;
    }

    Particle[] particles = [];
    int count;
    float owed, before;
    bool emits, isPaused;

    /// <summary>The length of a run in seconds. A looping system repeats it.</summary>
    [Authored] public float Duration { get; set; } = 1;
    [Authored] public bool Loop { get; set; }
    [Authored] public bool PlayOnAwake { get; set; } = true;

    [Authored] public FloatRange StartLifetime { get; set; } = 1;

    /// <summary>Units per second.</summary>
    [Authored] public FloatRange StartSpeed { get; set; } = 1;

    /// <summary>The length of the longer side in units.</summary>
    [Authored] public FloatRange StartSize { get; set; } = 0.3f;

    /// <summary>Degrees.</summary>
    [Authored] public FloatRange StartRotation { get; set; }

    /// <summary>Degrees per second.</summary>
    [Authored] public FloatRange Spin { get; set; }

    /// <summary>Each particle gets a random colour from this gradient.</summary>
    [Authored] public Gradient? StartColor { get; set; }

    /// <summary>A factor for the particle's initial size over its life, from 0 to 1. Speed and colour work the same way.</summary>
    [Authored] public Curve? SizeOverLife { get; set; }
    [Authored] public Curve? SpeedOverLife { get; set; }
    [Authored] public Gradient? ColorOverLife { get; set; }

    /// <summary>The downward acceleration in units per second squared.</summary>
    [Authored] public float Gravity { get; set; }

    /// <summary>Particles per second, in addition to the bursts.</summary>
    [Authored] public float Rate { get; set; }
    [Authored] public List<ParticleBurst> Bursts { get; set; } = [];

    /// <summary>Where particles start and in which direction: up from a point or box, outwards from a circle, or fanned out upwards from a cone.</summary>
    [Authored] public ParticleShape Shape { get; set; } = ParticleShape.Cone;

    /// <summary>The size of a box, or the radius of a circle or of a cone's base.</summary>
    [Authored] public Vector3 ShapeScale { get; set; } = Vector3.One;

    /// <summary>The angle in degrees between the axis of a cone and its side.</summary>
    [Authored] public float Angle { get; set; } = 25;

    [Authored] public ParticleSpace Space { get; set; }
    [Authored] public int MaxParticles { get; set; } = 200;

    /// <summary>Each particle shows a random one of these.</summary>
    [Authored] public List<Sprite> Sprites { get; set; } = [];

    /// <summary>Whether particles are drawn with additive blending.</summary>
    [Authored] public bool Additive { get; set; }

    /// <summary>Seconds since the start of the current run. After the last run it stays at <see cref="Duration"/>.</summary>
    public float Time { get; private set; }
    public int ParticleCount => count;
    public bool IsPaused => isPaused;

    public override RectF Bounds
    {
        get
        {
            if (count == 0) return ToWorld(default);
            Vector2 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (ref readonly var p in particles.AsSpan(0, count))
            {
                // Rotated pictures extend further than half of their longer side.
                var reach = new Vector2(p.Size * 0.75f);
                (min, max) = (Vector2.Min(min, p.Position - reach), Vector2.Max(max, p.Position + reach));
            }
            var box = RectF.FromMinMax(min, max);
            return Space == ParticleSpace.World ? box : ToWorld(box);
        }
    }

    /// <summary>Starts a new run. A paused system continues instead, or stays stopped if it was.</summary>
    public void Play(bool children = true)
    {
        foreach (var s in Each(children))
            if (s.isPaused) s.isPaused = false;
            else (s.emits, s.Time, s.before, s.owed) = (true, 0, -1, 0);
    }

    public void Pause(bool children = true)
    {
        foreach (var s in Each(children)) s.isPaused = true;
    }

    /// <param name="clear">Whether existing particles are removed too, instead of living on to their end.</param>
    public void Stop(bool children = true, bool clear = false)
    {
        foreach (var s in Each(children))
        {
            (s.emits, s.isPaused) = (false, false);
            if (clear) s.count = 0;
        }
    }

    public void Clear(bool children = true)
    {
        foreach (var s in Each(children)) s.count = 0;
    }

    /// <summary>Whether there are any particles, or more to come.</summary>
    public bool IsAlive(bool children = true)
    {
        foreach (var s in Each(children))
            if (s.emits || s.count > 0) return true;
        return false;
    }

    List<ParticleSystem> Each(bool children)
    {
        var all = ParticleSystems.Scratch;
        all.Clear();
        if (children) FindAll(all, inactive: true);
        else all.Add(this);
        return all;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ParticleSystems.Add(this);
        if (PlayOnAwake) Play(children: false);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        ParticleSystems.Remove(this);
        (count, emits, isPaused) = (0, false, false);
    }

    internal void Advance(float dt)
    {
        if (isPaused || dt <= 0) return;
        Move(dt);
        if (emits) Emit(dt);
    }

    void Move(float dt)
    {
        int left = 0;
        for (int i = 0; i < count; i++)
        {
            var p = particles[i];
            p.Age += dt;
            if (p.Age >= p.Lifetime) continue;
            p.Velocity.Y -= Gravity * dt;
            p.Position += p.Velocity * (dt * (SpeedOverLife?.Evaluate(p.Age / p.Lifetime) ?? 1));
            p.Rotation += p.Spin * dt;
            // The remaining particles keep their order, so that nothing flickers where they overlap.
            particles[left++] = p;
        }
        count = left;
    }

    void Emit(float dt)
    {
        float end = Time + dt;
        EmitUntil(MathF.Min(end, Duration));
        if (end < Duration) { Time = end; return; }
        if (Loop && Duration > 0)
        {
            before = -1;
            Time = (end - Duration) % Duration;
            EmitUntil(Time);
            return;
        }
        Time = Duration;
        emits = false;
    }

    void EmitUntil(float now)
    {
        owed += Rate * (now - MathF.Max(0, before));
        for (; owed >= 1; owed--) Throw();
        foreach (var b in Bursts)
            for (int i = 0; i < Math.Max(1, b.Cycles); i++)
                if (b.Time + i * b.Interval is var at && at > before && at <= now)
                    for (int n = 0; n < b.Count; n++) Throw();
        before = now;
    }

    void Throw()
    {
        if (count >= MaxParticles) return;
        if (count == particles.Length) Array.Resize(ref particles, Math.Min(Math.Max(count * 2, 16), MaxParticles));
        var (position, direction) = Start();
        float scale = 1;
        if (Space == ParticleSpace.World)
        {
            ref readonly var m = ref Transform.LocalToWorld;
            position = Vector2.Transform(position, m);
            direction = Vector2.TransformNormal(direction, m);
            scale = direction.Length();
        }
        particles[count++] = new()
        {
            Position = position,
            Velocity = direction * StartSpeed.Pick(),
            Lifetime = MathF.Max(1e-3f, StartLifetime.Pick()),
            Size = StartSize.Pick() * scale,
            Rotation = StartRotation.Pick(),
            Spin = Spin.Pick(),
            Color = StartColor?.Evaluate(Rnd.Value) ?? Color.White,
            Picture = Sprites.Count > 1 ? Rnd.Range(0, Sprites.Count) : 0
        };
    }

    (Vector2 Position, Vector2 Direction) Start()
    {
        var scale = new Vector2(ShapeScale.X, ShapeScale.Y);
        switch (Shape)
        {
            case ParticleShape.Circle:
                var (sin, cos) = MathF.SinCos(Rnd.Value * MathF.Tau);
                // The square root distributes them evenly over the area.
                return (new Vector2(cos, sin) * MathF.Sqrt(Rnd.Value) * scale, new(cos, sin));
            case ParticleShape.Cone:
                float aside = Rnd.Range(-1f, 1f);
                var (x, y) = MathF.SinCos(aside * Angle * MathF.PI / 180);
                return (new(aside * scale.X, 0), new(x, y));
            case ParticleShape.Box:
                return (new Vector2(Rnd.Value - 0.5f, Rnd.Value - 0.5f) * scale, Vector2.UnitY);
            default:
                return (default, Vector2.UnitY);
        }
    }

    private protected override void Draw(DrawList list)
    {
        var material = SharedMaterial ?? (Additive ? ParticleSystems.Light : null);
        foreach (ref readonly var p in particles.AsSpan(0, count))
        {
            float life = p.Age / p.Lifetime, size = p.Size * (SizeOverLife?.Evaluate(life) ?? 1);
            var color = ColorOverLife == null ? p.Color : p.Color * ColorOverLife.Evaluate(life);
            var sprite = p.Picture < Sprites.Count ? Sprites[p.Picture] : Sprite.White;
            // Scaled by the painted part of the sprite, not by the drawing that it was cut from.
            float scale = size / MathF.Max(1e-3f, MathF.Max(sprite.Quad.Width, sprite.Quad.Height));
            var (sin, cos) = MathF.SinCos(p.Rotation * MathF.PI / 180);
            var m = new Matrix4x4(cos * scale, sin * scale, 0, 0, -sin * scale, cos * scale, 0, 0, 0, 0, 1, 0, p.Position.X, p.Position.Y, 0, 1);
            list.Add(sprite, Space == ParticleSpace.World ? m : m * Transform.LocalToWorld, color, default, material);
        }
    }
}
