using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Ticks;

namespace Quorvel.Castle;

/// <summary>A touchable object in the castle.</summary>
public interface ICastleInputHandler
{
    /// <summary>In world coordinates. The handler receives touches that started inside.</summary>
    RectF Bounds { get; }

    /// <summary>Handlers with a lower order come first.</summary>
    int SortOrder { get; }

    /// <returns>True to stop passing the touch on.</returns>
    bool OnPressed();

    /// <param name="delta">The movement since the last frame, in pixels.</param>
    /// <returns><inheritdoc cref="OnPressed"/></returns>
    bool OnMoved(Vector2 delta);
}

public static class CastleInputHandlerMessages
{
    public sealed record HandlerEnabled(ICastleInputHandler Handler, RectF Bounds) : IMessage;

    public sealed record HandlerDisabled(ICastleInputHandler Handler) : IMessage;
}

public interface ICastleInputController
{
    void StartController();
    void StopController();
}

/// <summary>Offers the first finger's touches to the castle's objects at its starting point, in sort order, until one handles them.</summary>
sealed class CastleInputController(
    IMessageHubService messageHub, ITickProvider ticks, CastleCamera castleCamera, IInputRestrictionDataProvider restrictions)
    : ICastleInputController, IDisposable
{
    /// <summary>By sort order; the most recently added first among equals.</summary>
    readonly List<ICastleInputHandler> registeredHandlers = [];
    readonly List<Finger> fingers = [];

    public void StartController()
    {
        messageHub.Subscribe<CastleInputHandlerMessages.HandlerEnabled>(message => Register(message.Handler), this);
        messageHub.Subscribe<CastleInputHandlerMessages.HandlerDisabled>(message => registeredHandlers.Remove(message.Handler), this);
        ticks.Subscribe(Tick, TriggerType.OncePerFrame);
    }

    public void StopController()
    {
        messageHub.UnsubscribeAll(this);
        ticks.Unsubscribe(Tick, TriggerType.OncePerFrame);
    }

    public void Dispose() => StopController();

    void Register(ICastleInputHandler handler)
    {
        int place = registeredHandlers.FindIndex(other => other.SortOrder >= handler.SortOrder);
        registeredHandlers.Insert(place < 0 ? registeredHandlers.Count : place, handler);
    }

    void Tick(float dt)
    {
        if (InteractionHelper.ShouldIgnoreInput(TouchInput.Instance.Fingers, 1))
            return;
        TouchInput.GetFingers(fingers, ignoreStartedOverUi: true);
        if (fingers is not [var finger, ..] || (finger.Set && finger.ScreenDelta == default))
            return;

        var point = castleCamera.EngineCamera.ScreenToWorld(new(finger.StartScreenPosition, 0));
        bool areAllInteractable = restrictions.AreUiObjectsInteractable;
        for (int i = 0; i < registeredHandlers.Count; i++)
        {
            var handler = registeredHandlers[i];
            if (!areAllInteractable && handler is Component component && !restrictions.IsUiObjectInteractable(component.Owner))
                continue;
            if (handler.Bounds.Contains(new(point.X, point.Y)) && Offer(handler, finger))
                return;
        }
    }

    static bool Offer(ICastleInputHandler handler, Finger finger) =>
        (finger is { Up: true, Tap: true } && handler.OnPressed())
        || (finger.ScreenDelta != default && handler.OnMoved(finger.ScreenDelta));
}
