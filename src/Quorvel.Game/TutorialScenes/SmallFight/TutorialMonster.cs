using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Tutorials;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.TutorialScenes;

/// <summary>A pest that walks the first path of the board, unless something holds it.</summary>
public class TutorialMonster : TutorialEntity
{
    public const string Group = "monsters";
    protected const int TutorialPathId = 0;

    /// <summary>Pests with less health fall after a hit or two, and show no number.</summary>
    const int MinHealthToBeDisplayed = 200;

    /// <summary>So that pests do not stand exactly on each other.</summary>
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

    /// <summary>False while the shot that will beat this pest is on its way.</summary>
    public bool IsValidTarget { get; set; } = true;
    public bool IsFrozen { get; private set; }
    public float FreezeStartTime { get; private set; }
    public Vector3 WorldPosition => monsterView.Transform.Position;

    public void Freeze(float battleTime) => (IsFrozen, FreezeStartTime) = (true, battleTime);
    public void Thaw() => (IsFrozen, IsValidTarget) = (false, true);

    /// <returns>Its way is over.</returns>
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

    /// <param name="forceMonstersBack">True: pests that have passed the stop go back to it. False: they walk on.</param>
    public void AddStopPosition(string id, Fix64 stop, bool forceMonstersBack)
    {
        if (forceMonstersBack && Position > stop)
            Position = stop;
        if (Position <= stop)
            stopPositions[id] = stop;
    }

    public void RemoveStopPosition(string id) => stopPositions.Remove(id);

    public bool WillBeDeadAfterNextShot(int health, int damage) => health >= 0 && damageTaken + damage >= health;

    /// <returns>It is dead.</returns>
    public bool ApplyDamage(int health, int damage)
    {
        if (health < 1)
            return true;
        // Shows the health before this hit: the number falls with the next one.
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
