using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The state of a row in a long list. Positions are those of the row's pivot within the content.</summary>
sealed class ListItem(IDynamicListElement element)
{
    /// <summary>Below this speed, a row close to its position snaps into it.</summary>
    const float SnappingVelocity = 10;
    const float BrakeReserve = 0.1f;
    const float Arrived = 0.01f, NearlyArrived = 0.25f, Nowhere = 1e-5f;

    Vector2 estimatedSize;
    Vector2 velocity;

    public IDynamicListElement ListElement => element;
    public RectTransform? ActiveRect { get; set; }

    /// <summary>The position given by the layout.</summary>
    public Vector2 DesiredLocalPosition { get; set; }

    /// <summary>The current position. Equals <see cref="DesiredLocalPosition"/> unless the row is moving.</summary>
    public Vector2 LocalPosition { get; set; }

    /// <summary>The row has just appeared and jumps to its position.</summary>
    public bool RequiresLayoutPositionInitialization { get; set; }

    /// <summary>The row's position has changed, and it glides there instead of jumping.</summary>
    public bool RequiresDesiredLocationUpdate { get; set; }

    public bool IsAnimating { get; set; }
    public bool IsKeptAtFront { get; set; }
    public float SeekDesiredLocationDelay { get; set; }
    public int PreviousIndex { get; set; }
    public Action<IDynamicListElement, RectTransform?>? OnElementMoved { get; set; }
    public Action<IDynamicListElement, RectTransform?>? OnElementReachedTarget { get; set; }

    /// <summary>Zero until the row has been in view.</summary>
    public Vector2 KnownSize { get; set; }

    public Vector2 Size
    {
        get
        {
            if (KnownSize is { X: not 0, Y: not 0 })
                return KnownSize;
            if (estimatedSize.X == 0 || estimatedSize.Y == 0)
                estimatedSize = element.GetSizeEstimate();
            return estimatedSize;
        }
    }

    public void StandStill() => velocity = default;

    /// <summary>Advances the row's movement by one frame.</summary>
    /// <returns>false if the row has arrived.</returns>
    public bool Step(ItemAnimationProperties how, float dt)
    {
        if (ActiveRect is null || !Advance(how, dt))
        {
            Finish();
            return false;
        }
        OnElementMoved?.Invoke(element, ActiveRect);
        return true;
    }

    bool Advance(ItemAnimationProperties how, float dt)
    {
        var way = DesiredLocalPosition - LocalPosition;
        float distance = way.Length();
        var direction = distance > Nowhere ? way / distance : default;
        bool isWaiting = SeekDesiredLocationDelay > 0;
        if (!isWaiting && distance < how.SnapDistance && velocity.LengthSquared() < SnappingVelocity * SnappingVelocity)
        {
            velocity = default;
            LocalPosition += direction * MathF.Min(distance, how.SnapSpeed * dt);
            return distance > Arrived;
        }

        float speed = velocity.Length();
        float timeToArrive = speed > 0 && Vector2.Dot(velocity, direction) > 0 ? distance / speed : float.PositiveInfinity;
        if (isWaiting)
        {
            SeekDesiredLocationDelay -= dt;
            velocity *= MathF.Pow(1 - how.SeekTimeVelocityFriction, dt);
        }
        else if (timeToArrive <= speed / how.Acceleration + BrakeReserve)
            velocity -= direction * how.Acceleration * dt;
        else if (speed < how.TargetVelocity)
            velocity += direction * MathF.Min(how.Acceleration, how.TargetVelocity - speed) * dt;
        LocalPosition += velocity * dt;
        return SeekDesiredLocationDelay > 0 || velocity.LengthSquared() > 1 || Vector2.Distance(LocalPosition, DesiredLocalPosition) > NearlyArrived;
    }

    void Finish()
    {
        SeekDesiredLocationDelay = 0;
        velocity = default;
        OnElementReachedTarget?.Invoke(element, null);
        OnElementMoved = null;
        OnElementReachedTarget = null;
    }
}
