using System.Collections;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Garrison;

/// <summary>A monster walking through the garrison.</summary>
sealed class CastleMonsterView : MultiVisualizationView
{
    const float SulkingSeconds = 1.1f;

    /// <summary>A cloud over the monster's head.</summary>
    [Authored] SceneObject sulk = null!;

    [Inject] readonly IMessageHubService messageHub = null!;

    float pace;

    [Authored] public CastleMonsterTargetItem TargetItem { get; private set; } = null!;

    protected override void OnEnabled() => messageHub.Subscribe<CastleMessages.ResourceCollectRequested>(_ => StartRoutine(Sulk()), this);

    protected override void OnDisabled()
    {
        messageHub.UnsubscribeAll(this);
        sulk.SetActive(false);
    }

    protected override void OnStart()
    {
        // A monster that has reached the larder can't be attacked any more.
        ItemAnimationContainer.OnFinishFn = (_, _) => TargetItem.TargetId = TargetId.Invalid;
        Walk(1);
    }

    /// <param name="newPace">The speed factor; 0 makes the monster stop.</param>
    [AuthoredAction]
    public void Walk(float newPace)
    {
        pace = newPace;
        if (CurrentAnimator is not { } animator)
            return;
        animator.SetBool(Animations.IsMovingVariable, pace > 0);
        animator.Speed = pace > 0 ? pace : 1;
    }

    /// <summary>Makes the monster stop and sulk when the player collects the resources.</summary>
    IEnumerator Sulk()
    {
        yield return Wait.Seconds(CastleResourceTarget.SecondsToBurst);
        float usual = pace;
        ItemAnimationContainer.Paused = true;
        Walk(0);
        sulk.SetActive(true);
        yield return Wait.Seconds(SulkingSeconds);
        sulk.SetActive(false);
        ItemAnimationContainer.Paused = false;
        Walk(usual);
    }
}

/// <summary>The monster's random number of hit points, which grows with the number of garrison units.</summary>
sealed class CastleMonsterTargetItem : AbstractTargetItemCounting
{
    const int FewestHits = 2, MostHitsPerUnit = 3;

    /// <summary>The asset of the death effect.</summary>
    [Authored] string vfxDie = "";
    [Authored] ItemAnimationContainer itemAnimation = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IGarrisonDataProvider garrison = null!;
    [Inject] readonly IItemAnimationObjectPool pool = null!;

    protected override void OnEnabled()
    {
        MaxAmount = Rnd.Range(FewestHits, MostHitsPerUnit * garrison.GetActiveGarrisonUnits().Count + 1);
        base.OnEnabled();
    }

    protected override void OnMaxReached()
    {
        var (place, parent) = (Transform.Position, itemAnimation.Transform.Parent);

        // The last shot may arrive while the castle is being unloaded.
        if (itemAnimation.IsPooled || parent is not { Owner.ActiveInHierarchy: true })
            return;
        itemAnimation.Stop(stopDependents: true, forceStop: true);
        if (vfxDie != "" && pool.Get(vfxDie, parent) is { } effect)
        {
            effect.Transform.Position = place;
            effect.Play();
        }
        messageHub.Publish(new CastleMessages.MonsterDied(Owner));
    }
}
