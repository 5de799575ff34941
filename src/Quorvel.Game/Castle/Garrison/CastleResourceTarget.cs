using System.Collections;
using System.Numerics;
using Quorvel.Castle;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.Garrison;

/// <summary>A pile. What has landed is counted; the heap itself is one picture that grows.</summary>
sealed class CastleResourceTarget : CastleWorldSpaceButton
{
    internal const float SecondsToBurst = 0.15f;
    const float SquashSeconds = 0.12f;

    /// <summary>A heap crouches before it bursts.</summary>
    static readonly Vector3 crouching = new(1.16f, 0.68f, 1);

    readonly List<AbstractItemAnimationContainer> items = [];

    [Authored] int maxCoins = 20;

    /// <summary>Each good lies before the one that came earlier.</summary>
    [Authored] float zIncrement = -0.1f;
    [Authored] ItemAnimationContainer storageFullAnimation = null!;
    [Authored] TargetItem targetItem = null!;

    /// <summary>Pictures of the heap, from nearly nothing to full. Without any the goods themselves lie there.</summary>
    [Authored] List<Sprite> heaps = [];

    /// <summary>How many goods each picture begins with.</summary>
    [Authored] List<int> heapsFrom = [];
    [Authored] SpriteRenderer heap = null!;
    [Authored] ParticleSystem? burst;

    /// <summary>A full heap wants to be noticed.</summary>
    [Authored] ClipPlayer? hopping;

    [Inject] readonly IUiService ui = null!;

    float zOffset;
    Vector3 heapScale;

    public bool Full => items.Count >= maxCoins;
    public bool ReadyToCollect => items.Count > 0;

    /// <summary>Of the heap.</summary>
    public Vector3 Middle => heap.Transform.Position;

    protected override void OnCreated()
    {
        targetItem.OnSourceArrivedFn = OnItemArrived;
        heapScale = heap.Transform.LocalScale;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        zOffset = Transform.LocalPosition.Z;
        MessageHub.Subscribe<CastleMessages.ResourceCollectRequested>(_ => StartRoutine(Burst()), this);
    }

    protected override void OnDisabled()
    {
        MessageHub.UnsubscribeAll(this);
        Release();
        base.OnDisabled();
    }

    public override bool OnPressed()
    {
        if (ReadyToCollect)
            ui.OpenUi(UiViews.Catalogue.GarrisonProductionPopup);
        return ReadyToCollect;
    }

    void OnItemArrived(AbstractItemAnimationContainer item)
    {
        if (Full || !Owner.ActiveInHierarchy || item.InDisable)
            return;
        item.ActionOnFinish = ActionOnFinish.None;
        item.Transform.SetParent(Transform);
        item.Transform.LocalPosition = item.Transform.LocalPosition with { Z = zOffset };
        item.Visible = heaps.Count == 0;
        zOffset += zIncrement;
        items.Add(item);
        ShowHeap();
        if (Full)
        {
            storageFullAnimation.Play();
            hopping?.Play();
        }
    }

    IEnumerator Burst()
    {
        if (!ReadyToCollect)
            yield break;
        Tween.Kill(heap.Transform);
        yield return heap.Transform.TweenScale(heapScale * crouching, SecondsToBurst).Ease(EaseKind.OutQuad);
        burst?.Play();
        Release();
    }

    void Release()
    {
        // With the castle its goods may go first.
        foreach (var item in items.Where(item => item.IsAlive()))
        {
            item.Visible = true;
            item.ActionOnFinish = ActionOnFinish.Pool;
            ItemAnimationObjectPool.Instance.Release(item, releaseImmediately: false);
        }
        items.Clear();
        zOffset = Transform.LocalPosition.Z;
        storageFullAnimation.Stop(stopDependents: true, forceStop: true);
        hopping?.Rewind();
        ShowHeap();
    }

    void ShowHeap()
    {
        int step = heapsFrom.FindLastIndex(from => from <= items.Count);
        heap.Sprite = step < 0 ? null : heaps[step];
        if (step < 0)
            return;
        // Many land at once: each squash begins anew, from the size that the heap has at rest.
        Tween.Kill(heap.Transform);
        heap.Transform.TweenScale(heapScale, SquashSeconds).From(heapScale * new Vector3(1.1f, 0.9f, 1));
    }
}
