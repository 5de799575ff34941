using System.Collections;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>A figure that stands on the map and walks along its paths. Its position is that of its feet.</summary>
class MapMarker : UiBehaviour
{
    /// <summary>Figures shrink and dim in an arch before they disappear.</summary>
    const float ArchDepth = 60, SizeInArch = 0.7f, LightInArch = 0.2f;
    const string StepDust = "VFX_StepDust";
    const float SecondsBetweenSteps = 0.3f;
    const float DropHeight = 500, DropSeconds = 0.35f, SecondsBeforeDrop = 0.7f;

    [Authored] AnimatedIconView icon = null!;

    /// <summary>Mirrored to face the walking direction, unlike what lies beneath the figure's feet.</summary>
    [Authored] RectTransform figure = null!;

    /// <summary>Only needed by figures that leave through arches.</summary>
    [Authored] CanvasGroup? light;
    [Authored] string activeNarrativeUnitId = "", activeNarrativeMonsterId = "";
    [Authored] Animations.UnitAnimations unitAnimation;
    [Authored] Animations.MonsterAnimations monsterAnimation;
    [Authored] bool useMonsterId;
    [Authored] bool lookAtPathDirection = true;

    /// <summary>Seconds for a whole path, regardless of its length.</summary>
    [Authored] float timeToTravelPath = 2;

    WorldMapPath? activePath;
    PathType activePathType;
    float pathPosition, secondsToStep;
    int currentDirection = 1;
    bool leadsIntoArch;

    public float TravelTime => timeToTravelPath;
    public bool IsWalking => activePath is not null;

    /// <summary>Figures load a moment after their marker.</summary>
    public bool IsSeen => icon.Asset is { ActiveInHierarchy: true };
    protected AnimatedIconView Icon => icon;
    protected string MonsterId => activeNarrativeMonsterId;

    protected override void OnEnabled() => LoadAndShow();
    protected override void OnDisabled() => activePath = null;

    protected virtual void LoadAndShow()
    {
        if (useMonsterId)
            icon.LoadAndPlayMonster(activeNarrativeMonsterId, monsterAnimation);
        else
            icon.LoadAndPlayUnit(activeNarrativeUnitId, unitAnimation, showBackground: false);
    }

    public void ShowAtPosition(Vector2 place)
    {
        activePath = null;
        Rect.AnchoredPosition = place;
        figure.AnchoredPosition = default;
        GoIntoArch(0);
        Owner.SetActive(true);
    }

    /// <summary>Drops the figure from above, as heroes arrive everywhere, after the fog has lifted.</summary>
    public IEnumerator DropOnto(Vector2 place, string dust)
    {
        ShowAtPosition(place);
        light?.Alpha = 0;
        yield return Wait.Seconds(SecondsBeforeDrop);
        figure.AnchoredPosition = new(0, DropHeight);
        light?.Alpha = 1;
        yield return Tween.Value(DropHeight, 0, DropSeconds, height => figure.AnchoredPosition = new(0, height)).Ease(EaseKind.InQuad).On(this);
        ShowVfx(dust);
    }

    public void Hide() => Owner.SetActive(false);

    public void StartTravel(WorldMapPath path, PathType type = PathType.Once, bool intoArch = false)
    {
        (activePath, activePathType, pathPosition, currentDirection, leadsIntoArch) = (path, type, 0, 1, intoArch);
        Owner.SetActive(true);
    }

    public void ShowAnimation(Animations.UnitAnimations animation) => icon.PlayAnimation(animation);
    public IEnumerator ShowAnimationAndWait(Animations.UnitAnimations animation) => icon.PlayAnimationAndWait(animation);

    /// <summary>Plays an effect at the figure's feet.</summary>
    public void ShowVfx(string effect)
    {
        if (!IsSeen || ItemAnimationObjectPool.Instance.Get(effect, out var shown, icon.AssetContainer) is not { } animation)
            return;
        shown!.SetLayerRecursive((int)UiRenderLayers.RenderTexture);
        animation.Play();
    }

    public void SwitchMarker(UiMessages.SwitchPvEMarkerMessage message)
    {
        if (useMonsterId = message.UseMonster)
            (activeNarrativeMonsterId, monsterAnimation) = (message.MonsterId, (Animations.MonsterAnimations)message.MonsterAnimation);
        else
            (activeNarrativeUnitId, unitAnimation) = (message.UnitId, (Animations.UnitAnimations)message.UnitAnimation);
        Owner.SetActive(true);
        LoadAndShow();
    }

    void GoIntoArch(float depth)
    {
        depth = Math.Clamp(depth, 0, 1);
        Transform.LocalScale = new(float.Lerp(1, SizeInArch, depth));
        light?.Alpha = float.Lerp(1, LightInArch, depth);
    }

    protected void Face(float direction)
    {
        if (direction != 0)
            figure.LocalScale = figure.LocalScale with { X = MathF.CopySign(figure.LocalScale.X, direction) };
    }

    protected override void OnUpdate(float dt)
    {
        icon.SetMoving(activePath is not null);
        if (activePath is null)
            return;
        var before = Rect.AnchoredPosition;
        Rect.AnchoredPosition = activePath.PositionAt(pathPosition);
        if (lookAtPathDirection)
            Face(Rect.AnchoredPosition.X - before.X);
        if (leadsIntoArch)
            GoIntoArch(1 - activePath.Length * (1 - pathPosition) / ArchDepth);

        // Monsters strolling back and forth all day would raise a cloud of dust.
        if (activePathType == PathType.Once && (secondsToStep -= dt) <= 0)
        {
            secondsToStep = SecondsBetweenSteps;
            ShowVfx(StepDust);
        }

        pathPosition += dt / timeToTravelPath * currentDirection;
        if (pathPosition is > 0 and < 1)
            return;
        switch (activePathType)
        {
            case PathType.PingPong:
                currentDirection = -currentDirection;
                pathPosition = Math.Clamp(pathPosition, 0, 1);
                break;
            case PathType.Loop:
                pathPosition = 0;
                break;
            default:
                Rect.AnchoredPosition = activePath.End;
                activePath = null;
                break;
        }
    }
}
