using System.Collections;
using System.Numerics;
using Quorvel.Castle;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.Garrison;

/// <summary>A pile of produced resources, drawn as a single sprite that depends on the number of items.</summary>
sealed class CastleResourceTarget : CastleWorldSpaceButton
{
    internal const float SecondsToBurst = 0.15f;
    const float SquashSeconds = 0.12f;

    /// <summary>The squashed scale of the pile before it bursts.</summary>
    static readonly Vector3 crouching = new(1.16f, 0.68f, 1);

    readonly List<AbstractItemAnimationContainer> items = [];

    [Authored] int maxCoins = 20;

    /// <summary>Draws each new item in front of the previous ones.</summary>
    [Authored] float zIncrement = -0.1f;
    [Authored] ItemAnimationContainer storageFullAnimation = null!;
    [Authored] TargetItem targetItem = null!;

    /// <summary>The sprites of the pile, from smallest to largest. Without them, the individual items stay visible.</summary>
    [Authored] List<Sprite> heaps = [];

    /// <summary>The minimum number of items for each sprite.</summary>
    [Authored] List<int> heapsFrom = [];
    [Authored] SpriteRenderer heap = null!;
    [Authored] ParticleSystem? burst;

    /// <summary>Played when the pile is full.</summary>
    [Authored] ClipPlayer? hopping;

    [Inject] readonly IUiService ui = null!;

    float zOffset;
    Vector3 heapScale;

    public bool Full => items.Count >= maxCoins;
    public bool ReadyToCollect => items.Count > 0;

    /// <summary>The position of the pile's sprite.</summary>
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
        // The items may already have been destroyed with the castle.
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
        // Items can land in quick succession, so restart the animation from the pile's normal size.
        Tween.Kill(heap.Transform);
        heap.Transform.TweenScale(heapScale, SquashSeconds).From(heapScale * new Vector3(1.1f, 0.9f, 1));
    }
}
