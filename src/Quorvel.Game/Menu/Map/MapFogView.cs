using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>Fog over an area that the player hasn't reached, which lifts on their arrival.</summary>
sealed class MapFogView : Component
{
    const float LiftSeconds = 1.2f, DriftDistance = 480, Yawn = 0.08f;

    /// <summary>The last battle before this area, in campaign tokens.</summary>
    [Authored] int opensAt;
    [Authored] CanvasGroup fog = null!;

    /// <summary>A second bank of fog, inactive until the fog lifts. Without it, the first one drifts away alone.</summary>
    [Authored] RectTransform? otherBank;

    /// <summary>Swells for a moment while the fog lifts.</summary>
    [Authored] RectTransform? gate;

    [Inject] readonly IPveLadderDataProvider pveLadder = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    Tween? lifting;

    // Winning that battle isn't enough: the player claims its reward first, and only then arrives here.
    bool IsOpen => pveLadder.GetLadderProgress().LastClaimedStep?.RequiredResourceAmount >= opensAt;

    protected override void OnEnabled()
    {
        messageHub.Subscribe<UiMessages.ActiveMapChanged>(_ => Lift(), this);
        Show(0);
        fog.Owner.SetActive(!IsOpen);
    }

    protected override void OnDisabled()
    {
        messageHub.UnsubscribeAll(this);
        lifting?.Kill();
    }

    void Lift()
    {
        if (!IsOpen || !fog.Owner.ActiveSelf || lifting is { IsActive: true })
            return;
        otherBank?.Owner.SetActive(true);
        lifting = Tween.Value(0f, 1f, LiftSeconds, Show).Ease(EaseKind.InOutSine).OnComplete(() => fog.Owner.SetActive(false));
    }

    void Show(float lifted)
    {
        fog.Alpha = 1 - lifted;
        ((RectTransform)fog.Transform).AnchoredPosition = new(DriftDistance * lifted, 0);

        // It moves with the first bank, so it needs twice the distance in the other direction.
        otherBank?.AnchoredPosition = new(-2 * DriftDistance * lifted, 0);
        gate?.LocalScale = new(1 + Yawn * MathF.Sin(MathF.PI * lifted));
    }
}
