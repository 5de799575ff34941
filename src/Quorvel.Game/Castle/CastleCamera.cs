using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Castle;

public interface IGameCamera
{
    Camera EngineCamera { get; }

    void Activate();
    void Deactivate();
}

/// <summary>Shows a section of the castle. The player can drag it vertically, with elastic limits, and rooms can move it to themselves.</summary>
public sealed class CastleCamera : Component, IGameCamera, ICastleInputHandler
{
    /// <summary>The speed, in pixels per frame, below which movement is imperceptible.</summary>
    const float DampenEpsilon = 0.02f;

    readonly List<Finger> fingers = [];
    readonly Dictionary<string, Vector3> positionsById = [];
    readonly List<Vector3> positionVectors = [];

    [Authored] Camera cam = null!;

    /// <summary>Animates the camera's move to a room. The distance is set before each run.</summary>
    [Authored] ItemAnimationContainer itemAnimationContainer = null!;

    [Authored] bool scrollable = true;

    /// <summary>The factor applied to the speed in each frame without a touch.</summary>
    [Authored] float dampen = 0.9f;

    /// <summary>The strength of the elastic pull back to the limits.</summary>
    [Authored] float overStretchingFactor = 0.2f;

    /// <summary>The speed of moves to a room, in world units per second.</summary>
    [Authored] float moveSpeed = 1;

    // In world units; the width is half of the castle's.
    [Authored] float boundaryTop, boundaryBottom, boundaryWidth;

    [Authored] float startPosition = 0.5f;

    /// <summary>The area that must be visible initially. If the viewport is wide, the camera zooms out to fit it, and shows some of the surroundings.</summary>
    [Authored] float firstSeenTop, firstSeenBottom = float.MaxValue;

    [Inject] readonly IMessageHubService messageHub = null!;

    float velocity, cameraWorldHeight, cameraHalfWorldHeight;
    bool blockInput;

    /// <summary>A named position in the castle.</summary>
    public sealed class PositionDefinition
    {
        [Authored] public string Id = "";
        [Authored] public Transform? Transform;
    }

    [Authored] public List<PositionDefinition> Positions { get; private set; } = [];
    [Authored] public int SortOrder { get; private set; }
    public Camera EngineCamera => cam;

    /// <summary>Whether the camera is moving to a target. Dragging is disabled meanwhile.</summary>
    public bool IsOnItsWay => blockInput;

    public RectF Bounds
    {
        get
        {
            Vector3 min = cam.ViewportToWorld(Vector3.Zero), max = cam.ViewportToWorld(new(1, 1, 0));
            return new(min.X, min.Y, max.X - min.X, max.Y - min.Y);
        }
    }

    protected override void OnCreated() => cam.Enabled = false;

    protected override void OnStart()
    {
        foreach (var position in Positions)
        {
            if (position.Transform is null)
                continue;
            positionsById.Add(position.Id, position.Transform.Position);
            positionVectors.Add(position.Transform.Position);
        }
    }

    public void Activate()
    {
        cam.Enabled = true;
        messageHub.Subscribe<CastleMessages.MoveCameraMessage>(message => SetPosition(message.Target.Position, message.Animated), this);
        Screen.Changed += FitScreen;
        FitScreen();
        if (scrollable)
            messageHub.Publish(new CastleInputHandlerMessages.HandlerEnabled(this, Bounds));
        velocity = 0;
        Height = MathF.Min(startPosition, firstSeenBottom + cameraHalfWorldHeight);
        ApplyRubberBand();
    }

    public void Deactivate()
    {
        cam.Enabled = false;
        messageHub.UnsubscribeAll(this);
        Screen.Changed -= FitScreen;
        if (scrollable)
            messageHub.Publish(new CastleInputHandlerMessages.HandlerDisabled(this));
    }

    protected override void OnDestroyed() => Screen.Changed -= FitScreen;

    void FitScreen()
    {
        cam.OrthographicSize = MathF.Max(boundaryWidth / ((float)Screen.Width / Screen.Height), (firstSeenTop - firstSeenBottom) / 2);
        cameraWorldHeight = cam.ViewportToWorld(Vector3.One).Y - cam.ViewportToWorld(Vector3.Zero).Y;
        cameraHalfWorldHeight = cameraWorldHeight / 2;
    }

    // ------------------------------------------------------------------ dragging

    public bool OnPressed() => false;

    public bool OnMoved(Vector2 delta)
    {
        if (!blockInput)
            Move(delta.Y);
        return true;
    }

    protected override void OnUpdate(float dt)
    {
        if (blockInput || !cam.Enabled)
            return;
        TouchInput.GetFingers(fingers, ignoreStartedOverUi: true);
        if (fingers is [{ Set: true } finger, ..])
        {
            // A finger that rests before its release cancels the momentum.
            if (finger.ScreenDelta == default)
                velocity = 0;
        }
        else if (MathF.Abs(velocity) >= DampenEpsilon)
        {
            Move(velocity);
            velocity *= dampen;
        }
        else
            ApplyRubberBand();
    }

    /// <summary>Moves the camera against the drag, so that the castle follows the finger.</summary>
    void Move(float pixels)
    {
        Height -= pixels * cameraWorldHeight / cam.PixelRect.Height;
        velocity = pixels;
        ApplyRubberBand();
    }

    void ApplyRubberBand()
    {
        float over = Height + cameraHalfWorldHeight - boundaryTop;
        if (over <= 0)
            over = MathF.Min(0, Height - cameraHalfWorldHeight - boundaryBottom);
        Height -= MathF.Sign(over) * cameraWorldHeight * (1 - 1 / (MathF.Abs(over) * overStretchingFactor / cameraWorldHeight + 1));
    }

    float Height
    {
        get => cam.Transform.Position.Y;
        set => cam.Transform.Position = cam.Transform.Position with { Y = value };
    }

    // ------------------------------------------------------------------ moving to a target

    public void SetPosition(string id, bool animated) => SetPosition(positionsById[id], animated);
    public void SetPosition(int index, bool animated) => SetPosition(positionVectors[index], animated);

    public void SetPosition(Vector3 position, bool animated)
    {
        float distance = Height - position.Y;
        if (!animated)
        {
            itemAnimationContainer.Stop(stopDependents: true, forceStop: true);
            blockInput = false;
            Height = position.Y;
            ApplyRubberBand();
            return;
        }

        blockInput = true;
        velocity = 0;
        itemAnimationContainer.Animation.All<ItemAnimation.SetPosition, (Vector3 Target, float Seconds)>(
            (cam.Transform.Position with { Y = position.Y }, MathF.Abs(distance) / moveSpeed),
            static (step, way) => (step.Value, step.Duration) = way);
        itemAnimationContainer.Animation.All<ItemAnimation.Move, float>(
            distance, static (step, distance) => step.Value = step.Value with { Y = MathF.CopySign(step.Value.Y, distance) });
        itemAnimationContainer.OnFinishFn = (_, _) =>
        {
            blockInput = false;
            ApplyRubberBand();
        };
        itemAnimationContainer.Play();
    }
}
