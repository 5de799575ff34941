using System.Numerics;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Says what a hit has cost: it jumps out of the victim, rises, and is gone.</summary>
public sealed class DamageNumber : Component
{
    const int OrderRegularDamage = 10;
    const int OrderCriticalDamage = 20;

    [Authored] Text damageTextRegular = null!, damageTextPoison = null!, damageTextCritical = null!;

    /// <summary>Seconds.</summary>
    [Authored] float lifetime = 0.7f;

    // Over its life, from 0 to 1.
    [Authored] Curve height = null!;

    /// <summary>Within a third of itself: letters are painted anew for every larger step.</summary>
    [Authored] Curve size = null!;
    [Authored] Curve opacity = null!;

    /// <summary>Many hits at once shall not cover each other: up to so far to each side, and up.</summary>
    [Authored] Vector2 spread = new(0.4f, 0.5f);

    Text? shown;
    int number;
    DamageType damageType;
    float age;
    Vector2 place;

    public bool Critical { get; private set; }
    public DamageNumberPool Pool { get; private set; } = null!;

    /// <summary>Called once, when it is gone.</summary>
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
    }

    public void Emit()
    {
        age = 0;
        place = spread * Pool.PickPlace();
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

    void Place()
    {
        var share = age / lifetime;
        Transform.LocalPosition = new(place.X * (1 + share), place.Y + height.Evaluate(share), 0);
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
