using System.Globalization;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Speeds up the whole game. Only available in battles against monsters.</summary>
public sealed class SpeedUpBattleView : Component
{
    const float DefaultSpeed = 1;

    [Authored] float toggledSpeed = 2;
    [Authored] Text speedUpText = null!;
    [Authored] SceneObject speedUpActive = null!;
    IMessageHubService messageHubService = null!;

    [Inject]
    internal void Inject(IMessageHubService messageHub, BattleInitModel battleInitModel)
    {
        messageHubService = messageHub;
        var isPve = battleInitModel.GetConfig().IsPveBattle;
        if (isPve)
            speedUpText.Content = toggledSpeed.ToString(CultureInfo.InvariantCulture) + "x";
        Owner.SetActive(isPve);
    }

    protected override void OnEnabled()
    {
        SetSpeed(DefaultSpeed);
        messageHubService.Subscribe<BattleMessages.MatchEndedMessage>(_ => SetSpeed(DefaultSpeed), this);
    }

    protected override void OnDisabled()
    {
        SetSpeed(DefaultSpeed);
        messageHubService.UnsubscribeAll(this);
    }

    [AuthoredAction]
    public void Toggle() => SetSpeed(Maths.Approximately(Time.Scale, toggledSpeed) ? DefaultSpeed : toggledSpeed);

    void SetSpeed(float speed)
    {
        Time.Scale = speed;
        speedUpActive.SetActive(speed != DefaultSpeed);
    }
}
