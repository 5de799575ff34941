using System.Collections;
using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The target that stays bright: a world object, or a graphic or rectangle of another view.</summary>
public sealed class VignetteBackgroundUiData : IUiData
{
    public VignetteBackgroundUiData(
        Transform transform, float screenSizeBasedOnHeight, Texture? maskTexture = null, float maskSizeMultiplier = 1, float delayBeforeShow = 0)
        : this(maskTexture, maskSizeMultiplier, delayBeforeShow) => (Transform, ScreenSizeBasedOnHeight) = (transform, screenSizeBasedOnHeight);

    public VignetteBackgroundUiData(
        Graphic graphicToMask, Texture? maskTexture = null, float maskSizeMultiplier = 1, float delayBeforeShow = 0)
        : this(maskTexture, maskSizeMultiplier, delayBeforeShow) => GraphicToMask = graphicToMask;

    public VignetteBackgroundUiData(
        RectTransform targetRect, Texture? maskTexture = null, float maskSizeMultiplier = 1, float delayBeforeShow = 0)
        : this(maskTexture, maskSizeMultiplier, delayBeforeShow) => TargetRect = targetRect;

    /// <summary>Nothing stays bright.</summary>
    public VignetteBackgroundUiData(Texture? maskTexture = null, float maskSizeMultiplier = 1, float delayBeforeShow = 0) =>
        (MaskTexture, MaskSizeMultiplier, DelayBeforeShow) = (maskTexture, maskSizeMultiplier, delayBeforeShow);

    public Transform? Transform { get; }

    /// <summary>The side of the bright area around a world object, as a fraction of the screen's height.</summary>
    public float ScreenSizeBasedOnHeight { get; }
    public Graphic? GraphicToMask { get; }
    public RectTransform? TargetRect { get; }
    public Texture? MaskTexture { get; }
    public float MaskSizeMultiplier { get; }

    /// <summary>Seconds.</summary>
    public float DelayBeforeShow { get; }
}

/// <summary>Darkens the screen around a target, to draw the player's attention to it.</summary>
public sealed class VignetteBackgroundPanelPresenter : UiPresenter<VignetteBackgroundUiData>
{
    static readonly int mainTextureParamHash = Material.Id("_MainTex"), targetBoundsParamHash = Material.Id("_TargetBounds");

    [Authored] Image targetImage = null!;
    [Authored] Texture? defaultMaskTexture;
    [Authored] Curve scaleAnimationCurve = new(EaseKind.OutQuad);
    [Authored] Curve opacityAnimationCurve = new(EaseKind.Linear);
    [Authored] float animationDuration = 0.3f;

    Material material = null!;
    Func<RectF>? rectProvider;
    Routine? delayCoroutine;
    double animationStartTime;
    float currentScale;
    bool isAnimating;
    (int Width, int Height) screen;
    bool hasMoved;

    float Opacity { set => targetImage.Color = targetImage.Color.WithAlpha(value); }

    protected override void OnCreated() => material = targetImage.CloneMaterial()!;

    protected override void OnSetInitialData()
    {
        StopRoutine(delayCoroutine);
        if (UiData is { GraphicToMask: { } wanted } && !wanted.IsAlive())
        {
            // The target was destroyed while this view was loading, so there is nothing to highlight.
            CoreLogger.Warning(LoggerGame.Game_Ui, "Given graphic is null");
            Opacity = 0;
            return;
        }
        rectProvider = UiData switch
        {
            { Transform: { } target } => () => GetScreenRectAround(target, UiData.ScreenSizeBasedOnHeight),
            { GraphicToMask: { } graphic } => () => GetScreenRectForRect(graphic.Rect),
            { TargetRect: { } rect } => () => GetScreenRectForRect(rect),
            _ => null,
        };
        if (UiData is { DelayBeforeShow: > 0 } && rectProvider is not null)
        {
            Opacity = 0;
            delayCoroutine = StartRoutine(ShowDelayed());
        }
        else
            ShowInternal();
    }

    IEnumerator ShowDelayed()
    {
        yield return Wait.Seconds(UiData.DelayBeforeShow);
        ShowInternal();
    }

    void ShowInternal()
    {
        material.SetTexture(mainTextureParamHash, UiData?.MaskTexture ?? defaultMaskTexture);
        animationStartTime = Time.Now;
        isAnimating = true;
        ShowMoment(0);
    }

    protected override void OnUpdate(float dt)
    {
        // After the window is resized, the target only reaches its new position in the next frame.
        bool wasMoved = hasMoved;
        hasMoved = screen != (Screen.Width, Screen.Height);
        screen = (Screen.Width, Screen.Height);
        if (!isAnimating)
        {
            if (wasMoved)
                UpdateTargetBounds();
            return;
        }
        float t = Math.Min(1, (float)(Time.Now - animationStartTime) / animationDuration);
        isAnimating = t < 1;
        ShowMoment(t);
    }

    void ShowMoment(float t)
    {
        Opacity = opacityAnimationCurve.Evaluate(t);
        currentScale = scaleAnimationCurve.Evaluate(t);
        UpdateTargetBounds();
    }

    void UpdateTargetBounds()
    {
        RectF target = default;
        try
        {
            target = rectProvider?.Invoke() ?? default;
        }
        catch (Exception e)
        {
            // The target has been destroyed in the meantime.
            CoreLogger.Error(LoggerGame.Game_Ui, $"Exception when invoking rectProvider: {e.Message}");
        }
        var half = target.Size / 2 * currentScale * (UiData?.MaskSizeMultiplier ?? 1);
        Vector2 min = target.Center - half, max = target.Center + half;
        material.SetVector(targetBoundsParamHash, new(min.X, min.Y, max.X, max.Y));
    }

    protected override void OnClosing()
    {
        isAnimating = false;
        StopRoutine(delayCoroutine);
        Opacity = 0;
    }

    static RectF GetScreenRectAround(Transform target, float sizeOfHeight)
    {
        var point = Cameras.Main!.WorldToScreen(target.Position);
        float side = sizeOfHeight * Screen.Height;
        return new(point.X - side / 2, point.Y - side / 2, side, side);
    }

    /// <summary>The area of the screen that a rectangle covers, whatever the mode of its canvas.</summary>
    internal static RectF GetScreenRectForRect(RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var canvas = rect.Owner.Find<Canvas>(Search.Parents)?.RootCanvas;
        // Without a canvas, the rectangle is part of the world.
        var camera = canvas is null ? Cameras.Main : canvas.Mode == CanvasMode.Camera ? canvas.Camera : null;
        Vector3 min = corners[0], max = corners[2];
        if (camera is not null)
            (min, max) = (camera.WorldToScreen(min), camera.WorldToScreen(max));
        return RectF.FromMinMax(new(min.X, min.Y), new(max.X, max.Y));
    }
}
