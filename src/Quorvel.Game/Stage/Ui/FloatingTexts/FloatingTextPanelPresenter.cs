using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Pools;
using Quorvel.SceneObjects;

namespace Quorvel.Ui;

/// <summary>Shows short messages that rise over the screen and fade, such as what is locked or missing. A new one replaces the last.</summary>
public sealed class FloatingTextPanelPresenter : UiPresenter
{
    [Authored] FloatingText floatingTextInstance = null!;
    [Authored] float textAppearDuration = 0.2f;
    [Authored] float textFloatDistance = 40;
    [Authored] float textLingerDuration = 2;
    [Authored] float textFadeOutDuration = 0.8f;
    [Authored] float textKillDuration;

    IMessageHubService messageHub = null!;
    ComponentPool<FloatingText> floatingTextPool = null!;
    FloatingText? activeTextComponent;

    [Inject]
    internal void Inject(IMessageHubService messageHubService, Container container)
    {
        messageHub = messageHubService;
        floatingTextInstance.Owner.SetActive(false);
        floatingTextPool = new(container, floatingTextInstance.Owner, Transform);
    }

    protected override void OnLoaded()
    {
        messageHub.Subscribe<FloatingTextMessages.SpawnFloatingTextMessage>(OnSpawnFloatingText, this);
        messageHub.Subscribe<FloatingTextMessages.HideFloatingTextMessage>(_ => KillActive(), this);
    }

    protected override void OnUnloaded()
    {
        messageHub.UnsubscribeAll(this);
        // A text that finishes fading in this frame would otherwise be returned to the released pool.
        foreach (var text in floatingTextPool.GetActiveObjects())
            Tween.Kill(text.Group);
        floatingTextPool.Release();
        base.OnUnloaded();
    }

    void OnSpawnFloatingText(FloatingTextMessages.SpawnFloatingTextMessage message) =>
        Spawn(message.IsLocaId ? Loca.GetText(message.Text) : message.Text, message.Position);

    void Spawn(string content, Vector2? position)
    {
        KillActive();
        var text = floatingTextPool.GetPooledObject();
        text.Show(content);
        var place = GetRelativePosition(position);
        text.Rect.AnchoredPosition = place with { X = Rect.KeepInView(place.X, text.Rect.Size.X) };
        text.Transform.SetAsLast();
        text.Transform.TweenScale(1, textAppearDuration).From(Vector3.Zero).Ease(EaseKind.OutBack);
        text.Transform.TweenLocalMove(text.Transform.LocalPosition + new Vector3(0, textFloatDistance, 0), textLingerDuration)
            .Ease(EaseKind.InOutSine);
        text.Group.TweenAlpha(0, textFadeOutDuration)
            .Delay(MathF.Max(textAppearDuration, textLingerDuration))
            .Ease(EaseKind.Linear)
            .OnComplete(() => ReturnToPool(text));
        activeTextComponent = text;
    }

    void KillActive()
    {
        if (activeTextComponent is not { } text)
            return;
        Tween.Kill(text.Group);
        Tween.Kill(text.Transform);
        text.Group.TweenAlpha(0, textKillDuration).Ease(EaseKind.Linear).OnComplete(() => ReturnToPool(text));
    }

    void ReturnToPool(FloatingText text)
    {
        floatingTextPool.ReturnPooledObject(text);
        if (activeTextComponent == text)
            activeTextComponent = null;
    }

    Vector2 GetRelativePosition(Vector2? position)
    {
        if (position is not { } pixels)
            return default;
        // With a camera, the point on the screen is projected onto the panel's plane.
        var world = Canvas.Camera is { } camera
            ? camera.ScreenToWorld(new(pixels, Vector3.Dot(Transform.Position - camera.Transform.Position, camera.Transform.Forward)))
            : new(pixels, 0);
        var local = Transform.InverseTransformPoint(world);
        return new(local.X, local.Y);
    }
}
