using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Shows the sum of hearts and shields.</summary>
public sealed class NumericHeartsView : HeartsViewBase
{
    [Authored] Text heartsNumber = null!;
    [Authored] ClipPlayer change = null!;
    int currentShields;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        messageHub.Subscribe<BattleMessages.PlayerShieldChangedMessage>(OnShieldChanged, this);
        // Shields end with the match, for which there is no message.
        messageHub.Subscribe<BattleMessages.RestartBattleMessage>(_ => SetShields(0), this);
    }

    protected override void SetInitialHearts(int hearts) => Show(hearts);
    protected override void SetHearts(int previousHearts, int newHearts)
    {
        Show(newHearts);
        change.Play();
    }

    void OnShieldChanged(BattleMessages.PlayerShieldChangedMessage message)
    {
        if (message.PlayerId == playerId)
            SetShields(message.NewShield);
    }

    void SetShields(int shields)
    {
        currentShields = shields;
        Show(currentHearts);
    }

    /// <summary>Several monsters that arrive together can take more hearts than are left.</summary>
    void Show(int hearts) => heartsNumber.SetFormatted("{0}", Math.Max(hearts, 0) + currentShields);
}
