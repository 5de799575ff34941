using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Tutorials;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.TutorialScenes;

/// <summary>A monster that follows the board's first path until something stops it.</summary>
public class TutorialMonster : TutorialEntity
{
    public const string Group = "monsters";
    protected const int TutorialPathId = 0;

    /// <summary>Monsters with less health die after a hit or two, so their health isn't shown.</summary>
    const int MinHealthToBeDisplayed = 200;

    /// <summary>Keeps monsters from standing exactly on top of each other.</summary>
    static readonly Vector2 randomOffsetValues = new(0.2f, 0.2f);

    readonly Dictionary<string, Fix64> stopPositions = [];
    readonly MonsterView monsterView;
    readonly Manual? manualStep;
    readonly Vector3 randomOffset;
    int damageTaken;

    public TutorialMonster(string baseTemplateName, string templateName, Transform parent, TargetId targetId, float moveSpeed)
        : base(baseTemplateName, templateName, parent)
    {
        (TargetId, MoveSpeed) = (targetId, moveSpeed);
        EntityBase.Play();
        Entity.Play();
        manualStep = EntityBase.Animation.GetFirst<Manual>();
        monsterView = (MonsterView)EntityView;
        monsterView.TargetItem.TargetId = targetId;
        monsterView.SetHealth(0, show: false);
        PlayAnimation(Animations.MonsterAnimations.Default);
        TutorialSceneObject = EntityBase.Get<TutorialSceneObject>()!;
        TutorialSceneObject.UpdateRegistry(FormattableString.Invariant($"monster_{targetId.Id}"), Group);
        randomOffset = new(
            Rnd.Range(-randomOffsetValues.X, randomOffsetValues.X), Rnd.Range(-randomOffsetValues.Y, randomOffsetValues.Y), 0);
    }

    /// <summary>The name of its template, like <see cref="TutorialEntity.EntityId"/>.</summary>
    public string MonsterType => EntityId;

    public TargetId TargetId { get; }
    public TutorialSceneObject TutorialSceneObject { get; }
    public float MoveSpeed { get; set; }

    /// <summary>From 0 at the start of the path to 1 at its end.</summary>
    public Fix64 Position { get; set; }

    /// <summary>False while the shot that will kill this monster is in flight.</summary>
    public bool IsValidTarget { get; set; } = true;
    public bool IsFrozen { get; private set; }
    public float FreezeStartTime { get; private set; }
    public Vector3 WorldPosition => monsterView.Transform.Position;

    public void Freeze(float battleTime) => (IsFrozen, FreezeStartTime) = (true, battleTime);
    public void Thaw() => (IsFrozen, IsValidTarget) = (false, true);

    /// <returns>True at the end of the path.</returns>
    public virtual bool UpdatePosition(BoardPositions boardPositions)
    {
        if (IsFrozen)
            return false;
        if (manualStep is null)
            return true;
        Position += (Fix64)(MoveSpeed * Time.Delta);
        bool hasArrived = Position >= Fix64.One;
        foreach (var stop in stopPositions.Values)
        {
            if (Position < stop)
                continue;
            Position = stop;
            hasArrived = false;
            break;
        }
        if (hasArrived)
            return true;
        manualStep.Position = boardPositions.RelativeToWorldPosition(Position, TutorialPathId) + randomOffset;
        monsterView.UpdateFacingDirection();
        return false;
    }

    /// <param name="forceMonstersBack">Whether monsters that have passed the stop return to it, instead of walking on.</param>
    public void AddStopPosition(string id, Fix64 stop, bool forceMonstersBack)
    {
        if (forceMonstersBack && Position > stop)
            Position = stop;
        if (Position <= stop)
            stopPositions[id] = stop;
    }

    public void RemoveStopPosition(string id) => stopPositions.Remove(id);

    public bool WillBeDeadAfterNextShot(int health, int damage) => health >= 0 && damageTaken + damage >= health;

    /// <returns>True if the monster is dead.</returns>
    public bool ApplyDamage(int health, int damage)
    {
        if (health < 1)
            return true;
        // Shows the health before this hit, so the number lags one hit behind.
        if (health >= MinHealthToBeDisplayed)
            monsterView.SetHealth(health - damageTaken, show: true);
        damageTaken += damage;
        PlayAnimation(damageTaken < health ? Animations.MonsterAnimations.Hit : Animations.MonsterAnimations.Die);
        return damageTaken >= health;
    }

    public void ResetValidTargetAndKills() => (IsValidTarget, damageTaken) = (true, 0);

    public void UpdateView()
    {
        monsterView.UpdateSpeed(IsFrozen ? 0 : MoveSpeed);
        monsterView.ArrangeByDepth();
    }

    protected void PlayAnimation(Animations.MonsterAnimations animation) => Animations.Play(monsterView.CurrentAnimator, animation);
}
