using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Tutorials;
using Quorvel.Ui;
using Sequence = Quorvel.Engine.Sequence;

namespace Quorvel.TutorialScenes;

/// <summary>A point on the hand's path.</summary>
public readonly record struct TutorialDragData(SceneObject TutorialObject, Vector3 Offset, Vector3 Rotation, bool OverrideUiSpace);

/// <summary>A hand that taps, points, or drags along a dotted path, until it is hidden.</summary>
public sealed class TutorialHandView : UiBehaviour
{
    const string TapAnimation = "tutorial_hand_tap", PointAnimation = "tutorial_hand_point", DragAnimation = "tutorial_hand_drag";

    /// <summary>The hand's rest at its destination before it starts again.</summary>
    const float RestSeconds = 0.35f;

    /// <summary>The hand's width and height from its fingertip, on a screen 1080 wide.</summary>
    const float HandSize = 210;

    /// <summary>The minimum half-size of a target when checking touches, also used for objects without a rectangle.</summary>
    const float SmallestReach = 70;

    /// <summary>
    /// The fingertip's offset from the target's centre, as a fraction of its size. It avoids covering texts, which are in the middle of buttons and
    /// at the bottom of cards.
    /// </summary>
    static readonly Vector2 onButton = new(0.22f, 0.38f), onCard = new(0.4f, 0.1f);

    /// <summary>From above, the hand covers no text. It stays near the centre, because next to a tab's edge it would seem to point at the neighbouring tab.</summary>
    static readonly Vector2 onTab = new(0.12f, 0.1f);

    [Authored] readonly ClipPlayer handAnimation = null!;
    [Authored] readonly SceneObject handImage = null!;
    [Authored] readonly RectTransform handOffsetTransform = null!;
    [Authored] readonly Image handUnderLayImage = null!;
    [Authored] readonly DottedWay way = null!;
    [Inject] readonly UiRoot uiRoot = null!;

    readonly List<Vector3> points = [];

    /// <summary>The centres and half-sizes of the hand's targets, in this canvas's coordinates.</summary>
    readonly List<(Vector2 Middle, Vector2 Reach)> things = [];
    Sequence? dragSequence;

    public bool IsShown => handImage.ActiveSelf;

    public void PlayTapAnimation(SceneObject target, Vector3 offset, Vector3 rotation, bool mirrored, bool overrideUiSpace) =>
        Play(TapAnimation, target, offset, rotation, mirrored, overrideUiSpace);

    public void PlayPointAnimation(SceneObject target, Vector3 offset, Vector3 rotation, bool mirrored, bool overrideUiSpace) =>
        Play(PointAnimation, target, offset, rotation, mirrored, overrideUiSpace);

    void Play(string clip, SceneObject target, Vector3 offset, Vector3 rotation, bool mirrored, bool overrideUiSpace)
    {
        HideHand();
        Remember(target, overrideUiSpace);

        // Near the right or lower edge of the screen the hand is mirrored, or it would be off-screen.
        var (middle, reach) = things[0];
        bool comesFromLeft = mirrored || middle.X > Rect.Rect.XMax - HandSize, comesFromAbove = middle.Y < Rect.Rect.Y + HandSize;
        var towardsHand = (reach.X > 1.5f * reach.Y ? onButton : comesFromAbove ? onTab : onCard) * new Vector2(comesFromLeft ? -1 : 1, comesFromAbove ? 1 : -1);
        Place(GetPosition(target, overrideUiSpace, towardsHand) + offset with { Z = 0 }, rotation, comesFromLeft, comesFromAbove);
        handAnimation.Play(clip);
    }

    /// <param name="drag">At least two points.</param>
    public void PlayDragAnimation(
        IReadOnlyList<TutorialDragData> drag, float secondsPerLeg, bool mirrored = false, bool showUnderLayImage = false, Sprite? underLaySprite = null)
    {
        HideHand();
        handUnderLayImage.Owner.SetActive(showUnderLayImage);
        handUnderLayImage.Sprite = underLaySprite;

        points.Clear();
        foreach (var point in drag)
        {
            points.Add(GetPosition(point.TutorialObject, point.OverrideUiSpace));
            Remember(point.TutorialObject, point.OverrideUiSpace);
        }
        way.Show(points);
        Place(points[0] + drag[0].Offset, drag[0].Rotation, mirrored);
        handAnimation.Play(DragAnimation);

        dragSequence = new Sequence();
        for (int i = 1; i < drag.Count; i++)
        {
            dragSequence.Append(handOffsetTransform.TweenMove(points[i] + drag[i].Offset, secondsPerLeg).Ease(EaseKind.InOutSine));
            dragSequence.Join(handOffsetTransform.TweenRotate(drag[i].Rotation, secondsPerLeg));
        }
        dragSequence.Wait(RestSeconds).Loops(-1).On(this);
    }

    public void HideHand()
    {
        dragSequence?.Kill();
        dragSequence = null;
        handAnimation.Stop();
        handImage.SetActive(false);
        handUnderLayImage.Owner.SetActive(false);
        way.Hide();
        things.Clear();
    }

    /// <summary>Whether one of the hand's targets is at this position.</summary>
    public bool ShowsThingAt(Vector2 screenPosition)
    {
        if (things.Count == 0 || uiRoot.UiCamera is not { } camera)
            return false;
        var finger = OnCanvas(camera.ScreenToWorld(new(screenPosition, ItemAnimationUtils.CameraDistance(Transform.Position, camera))));
        foreach (var (middle, reach) in things)
            if (MathF.Abs(finger.X - middle.X) < reach.X && MathF.Abs(finger.Y - middle.Y) < reach.Y)
                return true;
        return false;
    }

    protected override void OnDisabled() => HideHand();

    void Remember(SceneObject target, bool overrideUiSpace)
    {
        var middle = OnCanvas(GetPosition(target, overrideUiSpace));
        var corner = OnCanvas(GetPosition(target, overrideUiSpace, new(0.5f, 0.5f)));
        things.Add((middle, Vector2.Max(corner - middle, new(SmallestReach))));
    }

    Vector2 OnCanvas(Vector3 position)
    {
        var local = Transform.InverseTransformPoint(position);
        return new(local.X, local.Y);
    }

    void Place(Vector3 position, Vector3 rotation, bool mirrored, bool fromAbove = false)
    {
        handOffsetTransform.Position = position;
        handOffsetTransform.Euler = rotation;
        handOffsetTransform.LocalScale = new(mirrored ? -1 : 1, fromAbove ? -1 : 1, 1);
        handImage.SetActive(true);
    }

    /// <summary>Where the object appears on the UI's plane.</summary>
    /// <param name="fromMiddle">An offset from the object's centre, as a fraction of its size.</param>
    Vector3 GetPosition(SceneObject target, bool overrideUiSpace, Vector2 fromMiddle = default)
    {
        var place = target.Rect is { } rect ? rect.TransformPoint(new(rect.Rect.Center + rect.Rect.Size * fromMiddle, 0)) : target.Transform.Position;
        if (uiRoot.UiCamera is not { } here)
            return place;
        var canvas = overrideUiSpace ? null : target.Find<Canvas>(Search.Parents)?.RootCanvas;
        var there = canvas is { Mode: CanvasMode.Camera, Camera: { } own } ? own : Cameras.Main;
        return ItemAnimationUtils.TransferWorldCoordinates(place, there, here, ItemAnimationUtils.CameraDistance(Transform.Position, here));
    }
}

/// <summary>A dotted line through several points, as a path for the player's finger.</summary>
public sealed class DottedWay : UiBehaviour
{
    /// <summary>The distance between the centres of two dots, on a screen 1080 wide.</summary>
    const float Distance = 38;

    [Authored] readonly SceneObject dot = null!;
    readonly List<SceneObject> dots = [];

    public void Show(IReadOnlyList<Vector3> worldPoints)
    {
        Hide();
        int used = 0;
        for (int i = 1; i < worldPoints.Count; i++)
        {
            Vector3 from = Transform.InverseTransformPoint(worldPoints[i - 1]), way = Transform.InverseTransformPoint(worldPoints[i]) - from;
            int count = (int)(way.Length() / Distance);
            for (int step = 0; step < count; step++)
                PlaceDot(used++, from + way * step / count);
        }
    }

    public void Hide()
    {
        foreach (var shown in dots)
            shown.SetActive(false);
    }

    void PlaceDot(int index, Vector3 place)
    {
        if (index == dots.Count)
            dots.Add(dot.Clone(Transform));
        dots[index].Transform.LocalPosition = place;
        dots[index].SetActive(true);
    }
}
