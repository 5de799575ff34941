using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Shows the next boss and the time until it comes, or the number of the wave in battles without bosses.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder)]
public sealed class BossWaveView : Component
{
    /// <summary>The number of the wave before the first monsters.</summary>
    const uint WarmUpWave = 0;

    [Authored] Text waveTimerText = null!, waveNumberText = null!;
    [Authored] Image bossIcon = null!;
    [Authored] SceneObject iconContainer = null!, waveNumber = null!;
    [Authored] Text bossName = null!;
    [Authored] Transform tooltipPosition = null!;

    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IconFactory iconFactory = null!;
    [Inject] readonly IUiService uiService = null!;

    string? bossId;
    int shownSeconds = -1;
    uint? shownWave;

    protected override void OnCreated() => bossIcon.Enabled = false;

    protected override void OnUpdate(float dt)
    {
        var state = simulationController.CurrentFrame.State;
        var wave = state.GetCurrentWave();
        if (battleDataProvider.GetPossibleBossDefinitions(wave).Count > 0)
        {
            waveNumber.SetActive(false);
            UpdateWaveTimer(state, wave);
            UpdateBossPreview(state);
        }
        else
        {
            waveTimerText.Owner.SetActive(false);
            iconContainer.SetActive(false);
            UpdateWaveNumber(wave);
        }
    }

    void UpdateWaveNumber(uint wave)
    {
        var waves = battleDataProvider.GetWaveCount();
        var isShown = waves > 1 && battleDataProvider.GetMatchContext().UseFiniteWaves;
        waveNumber.SetActive(isShown);
        if (!isShown || shownWave == wave)
            return;
        shownWave = wave;
        waveNumberText.Content = Loca.GetText(LocaKeys.Features.Battle.Generic.WaveNumber, [(int)wave, waves]);
    }

    void UpdateWaveTimer(IReadOnlySimulationState state, uint wave)
    {
        // Signed, as the number wraps around when the time is over.
        var remaining = (int)(state.GetNormalPhaseEndTick(battleDataProvider) - simulationController.CurrentFrame.Tick);
        var isShown = wave != WarmUpWave && remaining >= 0;
        waveTimerText.Owner.SetActive(isShown);
        iconContainer.SetActive(isShown);
        var seconds = remaining / (int)Config.TickRateInHz;
        if (!isShown || seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        waveTimerText.SetFormatted("{0:00}:{1:00}", seconds / 60, seconds % 60);
    }

    void UpdateBossPreview(IReadOnlySimulationState state)
    {
        if (state.GetCurrentWavePhase() == WavePhaseType.NextBossSelection)
        {
            bossIcon.Enabled = false;
            bossName.Owner.SetActive(false);
            return;
        }

        var next = state.GetWaveBossDefinitionId();
        if (string.IsNullOrEmpty(next) || (next == bossId && bossIcon.Enabled))
            return;
        bossId = next;
        bossIcon.Sprite = iconFactory.GetMonsterIcon(next);
        bossIcon.Enabled = true;
        bossName.Content = Loca.GetMonsterName(next);
        bossName.Owner.SetActive(true);
    }

    [AuthoredAction]
    public void ShowBossInfo()
    {
        // The boss is still being selected.
        if (!bossIcon.Enabled)
            return;
        var place = tooltipPosition.Position;
        uiService.Open(new GenericTooltipUiData(
            bossName.Content, Loca.GetText($"{LocaKeys.Base.Monsters.Descriptions.DescriptionsKey}.{bossId}"), new(place.X, place.Y),
            GenericTooltipPlacement.Bottom));
    }
}

/// <summary>The banner that announces a wave.</summary>
public sealed class WaveStartEffectView : Component
{
    [Authored] Text label = null!;

    public void ShowEffect(uint waveNumber)
    {
        label.Content = Loca.GetText(LocaKeys.Features.Battle.Generic.WaveStart, [(int)waveNumber]);
        Owner.SetActive(true);
    }

    public void HideEffect() => Owner.SetActive(false);
}
