using System.Numerics;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Shows the damage of a hit. The number pops out of the monster, rises and disappears.</summary>
public sealed class DamageNumber : Component
{
    const int OrderRegularDamage = 10;
    const int OrderCriticalDamage = 20;
    const int MostAttempts = 24;

    /// <summary>Share of the lifetime after which a number has been read, and may be covered by others.</summary>
    const float ReadAt = 0.45f;

    /// <summary>Half the size of a letter with its outline, in world units per unit of text size.</summary>
    static readonly Vector2 halfLetter = new(0.0034f, 0.0045f);

    [Authored] Text damageTextRegular = null!, damageTextPoison = null!, damageTextCritical = null!;

    /// <summary>Seconds.</summary>
    [Authored] float lifetime = 0.7f;

    // Over the lifetime, from 0 to 1.
    [Authored] Curve height = null!;

    /// <summary>Should vary by no more than a third, as larger steps rasterise the letters again.</summary>
    [Authored] Curve size = null!;
    [Authored] Curve opacity = null!;

    Text? shown;
    int number;
    DamageType damageType;
    float age;
    Vector2 place, halfSize;

    public bool Critical { get; private set; }
    public DamageNumberPool Pool { get; private set; } = null!;

    /// <summary>Called once, when the number disappears.</summary>
    public Action<DamageNumber>? OnStopped { get; set; }

    /// <summary>Which of its texts it shows.</summary>
    public DamageNumberKind Kind => KindOf(Critical, damageType);

    public bool Active => Owner.ActiveSelf;

    public static DamageNumberKind KindOf(bool critical, DamageType type) =>
        critical ? DamageNumberKind.Critical : type == DamageType.Poison ? DamageNumberKind.Poison : DamageNumberKind.Regular;

    public void Initialize(DamageNumberPool pool) => Pool = pool;

    public void SetValue(int value, bool critical, DamageType type)
    {
        if (shown is not null && value == number && critical == Critical && type == damageType)
            return;

        (number, Critical, damageType) = (value, critical, type);
        var text = KindOf(critical, type) switch
        {
            DamageNumberKind.Critical => damageTextCritical,
            DamageNumberKind.Poison => damageTextPoison,
            _ => damageTextRegular,
        };
        if (text != shown)
        {
            shown?.Owner.SetActive(false);
            text.Owner.SetActive(true);
            shown = text;
        }

        text.SortingOrder = critical ? OrderCriticalDamage : OrderRegularDamage;
        text.SetSimpleValue(value);
        halfSize = halfLetter * text.Size * new Vector2(text.CharacterCount, 1);
    }

    /// <summary>Starts the animation at a place where the number covers as few others as possible.</summary>
    /// <param name="others">The numbers currently shown.</param>
    /// <param name="room">Largest distance from the origin to each side, and upwards.</param>
    public void Emit(List<DamageNumber> others, Vector2 room)
    {
        age = 0;
        var widest = -1f;
        for (var attempt = 0; attempt < MostAttempts && widest < 1; attempt++)
        {
            var candidate = room * Pool.PickPlace();
            var gap = GetGap(candidate, others);
            if (gap > widest)
                (place, widest) = (candidate, gap);
        }

        Place();
    }

    public void SetActive(Transform parent)
    {
        if (Active)
            SetInactive(null);
        Transform.SetParent(parent, keepWorldPlacement: false);
        Owner.SetActive(true);
    }

    public void SetInactive(Transform? parent)
    {
        if (!Active)
            return;
        OnStopped = null;
        Owner.SetActive(false);
        Transform.SetParent(parent, keepWorldPlacement: false);
    }

    protected override void OnUpdate(float dt)
    {
        age += dt;
        if (age < lifetime)
            Place();
        else
            Stop();
    }

    /// <summary>Distance to the nearest of the others. From 1 on, they don't overlap.</summary>
    float GetGap(Vector2 candidate, List<DamageNumber> others)
    {
        var gap = float.MaxValue;
        foreach (var other in others)
        {
            if (other.age > lifetime * ReadAt)
                continue;
            var way = Vector2.Abs(candidate - other.Position) / (halfSize + other.halfSize);
            gap = MathF.Min(gap, MathF.Max(way.X, way.Y));
        }

        return gap;
    }

    Vector2 Position => place + new Vector2(0, height.Evaluate(age / lifetime));

    void Place()
    {
        var share = age / lifetime;
        Transform.LocalPosition = new(Position, 0);
        Transform.LocalScale = new Vector3(size.Evaluate(share));
        shown!.Color = shown.Color.WithAlpha(opacity.Evaluate(share));
    }

    void Stop()
    {
        OnStopped?.Invoke(this);
        Pool.Release(this);
    }
}

public enum DamageNumberKind
{
    Regular,
    Poison,
    Critical,
}
