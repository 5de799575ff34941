using System.Collections;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Garrison;

/// <summary>A pest on its way through the garrison.</summary>
sealed class CastleMonsterView : MultiVisualizationView
{
    const float SulkingSeconds = 1.1f;

    /// <summary>A small cloud over its head.</summary>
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
        // A pest that has slipped into the larder cannot be aimed at any more.
        ItemAnimationContainer.OnFinishFn = (_, _) => TargetItem.TargetId = TargetId.Invalid;
        Walk(1);
    }

    /// <param name="newPace">0: it stands and sniffs.</param>
    [AuthoredAction]
    public void Walk(float newPace)
    {
        pace = newPace;
        if (CurrentAnimator is not { } animator)
            return;
        animator.SetBool(Animations.IsMovingVariable, pace > 0);
        animator.Speed = pace > 0 ? pace : 1;
    }

    /// <summary>All those goods are gone, and it had only just come.</summary>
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

/// <summary>Takes some hits, more of them where there are more guards.</summary>
sealed class CastleMonsterTargetItem : AbstractTargetItemCounting
{
    const int FewestHits = 2, MostHitsPerUnit = 3;

    /// <summary>The asset of what is left of it.</summary>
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

        // The last shot may arrive while the player is leaving and the castle is being cleared.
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
