using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

public class MonsterView : EntityView
{
    static readonly Vector3 FaceRight = Vector3.One;
    static readonly Vector3 FaceLeft = new(-1, 1, 1);

    // Sorting orders have room for a board of any height, in steps too small for two monsters to share one, and for all parts of a figure within a step.
    const int MiddleOrder = 1 << 30;
    const int StepsPerUnit = 1_000_000;
    const int PartsPerStep = 32;

    readonly List<DamageNumber> damageNumbers = [];
    readonly Action<DamageNumber> onNumberStopped;
    DamageNumberPool damageNumberPool = null!;
    int oldHealth;
    uint lastProcessedTick;
    float oldXPos;

    public MonsterView() => onNumberStopped = number => damageNumbers.Remove(number);

    [Authored] public TargetItem TargetItem { get; private set; } = null!;
    [Authored] public Text HealthText { get; private set; } = null!;

    /// <summary>Where damage numbers appear.</summary>
    [Authored] public Transform DamageNumbersParent { get; private set; } = null!;

    /// <summary>Largest distance from there at which damage numbers appear, to each side and upwards.</summary>
    [Authored] Vector2 damageNumbersRoom;

    /// <summary>For tuning attack ranges.</summary>
    [Authored] public SpriteRenderer RangeDebugIndicator { get; private set; } = null!;

    /// <summary>From 0 at the start of its path to 1 at its end.</summary>
    public float PathPosition { get; set; }

    /// <summary>Whether one of the local player's units reaches it. Only updated while the range indicators are enabled.</summary>
    public bool IsInRange { get; set; }

    public override TargetId TargetId => TargetItem.TargetId;
    public override TargetItem AttachedTargetItem => TargetItem;

    public void InitializeView(IReadOnlyMonsterEntity entity, TargetId targetId, DamageNumberPool pool)
    {
        RangeDebugIndicator.Owner.SetActive(false);
        HealthText.Owner.SetActive(false);
        InitializeBaseValues(entity);

        // Resets what remains from the pooled view's previous monster.
        (oldHealth, lastProcessedTick, oldXPos) = (-1, 0, Transform.Position.X);
        Face(FaceRight);
        damageNumberPool = pool;
        UpdateHealth(entity, showDamageParticle: false);
        TargetItem.TargetId = targetId;
        Animations.Play(CurrentAnimator, Animations.MonsterAnimations.Default);
    }

    /// <summary>
    /// Draws monsters lower on the screen in front of those above. Sorted by age alone, a queue coming down a path
    /// would hide its faces, and a fast monster that overtakes would float above the others.
    /// </summary>
    public void ArrangeByDepth()
    {
        var order = MiddleOrder - ((int)(Transform.Position.Y * StepsPerUnit) * PartsPerStep);
        MoveToTop(ref order);
        ArrangeVisualEffects(CurrentVisualization!.SortingLayerName, order);
    }

    /// <summary>
    /// Hides the health of a monster that stands behind another. All numbers are drawn above all figures, as
    /// alternating between the two would change the render state for every monster.
    /// </summary>
    public void HideHealthBehind(Dictionary<EntityId, MonsterView>.ValueCollection others)
    {
        if (!HealthText.Owner.ActiveSelf)
            return;

        const float Width = 0.4f;
        const float Height = 0.7f;
        var place = Transform.Position;
        var isHidden = false;
        foreach (var other in others)
        {
            var offset = place - other.Transform.Position;
            isHidden |= MathF.Abs(offset.X) < Width && offset.Y is >= 0 and < Height && (offset.Y > 0 || other.PathPosition > PathPosition);
        }

        HealthText.Enabled = !isHidden;
    }

    public void UpdateSpeed(float speed) => CurrentAnimator?.SetBool(Animations.IsMovingVariable, speed > float.Epsilon);

    /// <summary>Turns the monster in its walking direction, including the effects attached to it.</summary>
    public void UpdateFacingDirection()
    {
        var x = Transform.Position.X;
        if (x != oldXPos)
            Face(x > oldXPos ? FaceRight : FaceLeft);
        oldXPos = x;
    }

    /// <returns>Whether it has just died. A dead monster remains in the battle for another tick, which may last several frames.</returns>
    public bool UpdateHealth(IReadOnlyMonsterEntity entity, bool showDamageParticle)
    {
        if (CheatStates.RangeDebugIndicatorEnabled || RangeDebugIndicator.Owner.ActiveSelf)
            RangeDebugIndicator.Owner.SetActive(CheatStates.RangeDebugIndicatorEnabled && IsInRange);

        var component = (HealthComponent)entity.Health;
        var health = (int)component.NonNegativeValue;
        if (health == oldHealth)
            return false;

        SetHealth(health, health != 0 && component.HasTakenDamage);
        if (showDamageParticle)
            ShowDamageIndicators(component);
        oldHealth = health;
        return health < 1;
    }

    /// <summary>Whether the monster has reached the end of its path alive, which costs the player a heart.</summary>
    public bool HasGotIn => PathPosition >= 1 && oldHealth > 0;

    public override void Release(bool releaseInstantly)
    {
        HealthText.Owner.SetActive(false);
        if (HasGotIn && !releaseInstantly)
            RunIn();
        else
            base.Release(releaseInstantly);
    }

    /// <summary>Runs through the larder's door, instead of falling flat like a beaten monster.</summary>
    void RunIn()
    {
        const float Seconds = 0.2f;
        const float Door = 0.2f;

        Transform.TweenScale(0.3f, Seconds).Ease(EaseKind.InQuad);
        Transform.TweenMove(Transform.Position + new Vector3(0, Door, 0), Seconds).Ease(EaseKind.InQuad)
            .OnComplete(() => base.Release(releaseInstantly: true));
    }

    protected override void OnDisabled() => ClearDamageParticles();

    void Face(Vector3 facing)
    {
        CurrentVisualization?.Transform.LocalScale = facing;
        effectsParent.LocalScale = facing;
    }

    /// <summary>Sets the displayed health. Unhurt and dead monsters show none.</summary>
    public void SetHealth(int health, bool show)
    {
        if (show)
            HealthText.SetSimpleValue(health);
        HealthText.Owner.SetActive(show);
    }

    /// <summary>Shows one number for each hit since the last call.</summary>
    void ShowDamageIndicators(HealthComponent health)
    {
        // Searched from the end, where the newest are: a boss may have a thousand.
        var modifiers = health.Modifiers;
        var first = modifiers.Count;
        while (first > 0 && modifiers[first - 1].CreatedAt > lastProcessedTick)
            first--;
        for (var i = first; i < modifiers.Count; i++)
        {
            if (modifiers[i] is not DamageValueModifier hit)
                continue;
            lastProcessedTick = Math.Max(lastProcessedTick, hit.CreatedAt);
            PlayDamageNumber((int)hit.FinalDamage, hit.IsCritical, hit.DamageType);
        }
    }

    void PlayDamageNumber(int damage, bool isCritical, DamageType damageType)
    {
        var number = damageNumberPool.Get(DamageNumbersParent, damage, isCritical, damageType);
        number.OnStopped = onNumberStopped;
        number.Emit(damageNumbers, damageNumbersRoom);
        damageNumbers.Add(number);
    }

    void ClearDamageParticles()
    {
        foreach (var number in damageNumbers)
            damageNumberPool.Release(number);
        damageNumbers.Clear();
    }
}
