using System.Numerics;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Pools the damage numbers of all monsters.</summary>
public sealed class DamageNumberPool : Component
{
    /// <summary>The step of a low-discrepancy sequence: each place in the unit square is far from those before it.</summary>
    static readonly Vector2 step = new(0.754878f, 0.569840f);

    /// <summary>By the kind that they last showed. Each kind has its own text, whose first letters allocate a kilobyte.</summary>
    readonly Stack<DamageNumber>[] freeNumbers = [[], [], []];
    Vector2 lastPlace;

    [Authored] DamageNumber damageNumberTemplate = null!;

    /// <summary>Parent of the free numbers. It stays active.</summary>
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

    /// <summary>The next place to try for a number, far from the previous ones: X in [-1, 1), Y in [0, 1).</summary>
    public Vector2 PickPlace()
    {
        lastPlace += step;
        lastPlace -= new Vector2(MathF.Floor(lastPlace.X), MathF.Floor(lastPlace.Y));
        return new((lastPlace.X * 2) - 1, lastPlace.Y);
    }

    public void Release(DamageNumber damageNumber)
    {
        // Checks the number's own state only, as its monster may be being deactivated.
        if (!damageNumber.IsAlive() || !damageNumber.Active || PooledNumbersParent is not { Owner.ActiveInHierarchy: true })
            return;
        damageNumber.SetInactive(PooledNumbersParent);
        freeNumbers[(int)damageNumber.Kind].Push(damageNumber);
    }
}
