using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>Lies over land that the player has not walked into, and parts before his eyes when he does.</summary>
sealed class MapFogView : Component
{
    const float LiftSeconds = 1.2f, DriftDistance = 480, Yawn = 0.08f;

    /// <summary>The last battle before this land, in the tokens of the campaign.</summary>
    [Authored] int opensAt;
    [Authored] CanvasGroup fog = null!;

    /// <summary>Lies on the first, unseen until they part. Where there is none, the one drifts away.</summary>
    [Authored] RectTransform? otherBank;

    /// <summary>Yawns as the land behind it opens.</summary>
    [Authored] RectTransform? gate;

    [Inject] readonly IPveLadderDataProvider pveLadder = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    Tween? lifting;

    // Not when that battle is won: the player is paid for it first, and only then comes here.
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

        // It moves along with the first, so twice as far to the other side.
        otherBank?.AnchoredPosition = new(-2 * DriftDistance * lifted, 0);
        gate?.LocalScale = new(1 + Yawn * MathF.Sin(MathF.PI * lifted));
    }
}
