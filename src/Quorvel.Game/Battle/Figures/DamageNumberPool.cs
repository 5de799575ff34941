using System.Numerics;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Lends damage numbers to monsters.</summary>
public sealed class DamageNumberPool : Component
{
    /// <summary>Places that are so far from each other, within a square that ends where it begins, come nowhere near those before them for long.</summary>
    static readonly Vector2 step = new(0.754878f, 0.569840f);

    /// <summary>By the kind they were last: each has a text of its own, whose first letters cost a kilobyte.</summary>
    readonly Stack<DamageNumber>[] freeNumbers = [[], [], []];
    Vector2 lastPlace;

    [Authored] DamageNumber damageNumberTemplate = null!;

    /// <summary>Free ones wait there. It stays active.</summary>
    [Authored] public Transform PooledNumbersParent { get; private set; } = null!;

    public DamageNumber Get(Transform parent, int number, bool critical, DamageType damageType)
    {
        if (FindFree(DamageNumber.KindOf(critical, damageType)) is not { } free)
        {
            free = damageNumberTemplate.Owner.Clone().Get<DamageNumber>()!;
            free.Initialize(this);
        }

        free.SetValue(number, critical, damageType);
        free.SetActive(parent);
        return free;
    }

    DamageNumber? FindFree(DamageNumberKind kind)
    {
        if (freeNumbers[(int)kind].TryPop(out var free))
            return free;

        foreach (var others in freeNumbers)
        {
            if (others.TryPop(out free))
                return free;
        }

        return null;
    }

    /// <summary>A place for the next number to try, far from the last ones: from -1 to 1 across, and from 0 to 1 up.</summary>
    public Vector2 PickPlace()
    {
        lastPlace += step;
        lastPlace -= new Vector2(MathF.Floor(lastPlace.X), MathF.Floor(lastPlace.Y));
        return new((lastPlace.X * 2) - 1, lastPlace.Y);
    }

    public void Release(DamageNumber damageNumber)
    {
        // It may come here while its monster is being switched off: only its own state counts.
        if (!damageNumber.IsAlive() || !damageNumber.Active || PooledNumbersParent is not { Owner.ActiveInHierarchy: true })
            return;
        damageNumber.SetInactive(PooledNumbersParent);
        freeNumbers[(int)damageNumber.Kind].Push(damageNumber);
    }
}
