using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Cycles through the possible bosses, and stops at the selected one.</summary>
public sealed class BattleBossRoulettePresenter : AnimatedUiPresenter
{
    [Authored] Text waveText = null!, bossNameText = null!;
    [Authored] Image bossImage = null!;
    [Authored] ClipPlayer rouletteAnimation = null!;
    [Authored] BattleBossRouletteIconAnimationAdapter iconChanger = null!;

    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IconFactory iconFactory = null!;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;

    string selectedBossId = "";
    IReadOnlyList<string> possibleBossIds = [];
    int showingBossIndex;

    protected override void OnLoaded() => iconChanger.SetCallbacks(CycleBossIcon, SetFinalBossIcon);

    protected override void OnOpening()
    {
        base.OnOpening();
        rouletteAnimation.Owner.SetActive(false);
        var state = simulationController.CurrentFrame.State;
        var nextWave = state.GetCurrentWave() + 1;
        selectedBossId = state.GetWaveBossDefinitionId() ?? "";
        possibleBossIds = battleDataProvider.GetPossibleBossDefinitions(nextWave);
        SetFinalBossIcon();
        bossNameText.Content = Loca.GetMonsterName(selectedBossId);
        waveText.Content = Loca.GetText(LocaKeys.Features.Battle.BattleBossRoulette.WaveLabelText, [(int)nextWave]);
        messageHubService.Subscribe<SimulationMessages.WavePhaseEndedMessage>(OnWavePhaseEnded, this);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        rouletteAnimation.Owner.SetActive(true);
        rouletteAnimation.Play();
    }

    protected override void OnClosed()
    {
        messageHubService.UnsubscribeAll(this);
        base.OnClosed();
    }

    void CycleBossIcon()
    {
        // Without possible bosses, the selected one stays.
        if (possibleBossIds.Count == 0)
            return;
        showingBossIndex = (showingBossIndex + 1) % possibleBossIds.Count;
        bossImage.Sprite = iconFactory.GetMonsterIcon(possibleBossIds[showingBossIndex]);
    }

    void SetFinalBossIcon()
    {
        bossImage.Sprite = iconFactory.GetMonsterIcon(selectedBossId);
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Boss_Roulette_Result);
    }

    void OnWavePhaseEnded(SimulationMessages.WavePhaseEndedMessage message)
    {
        if (message.Phase.Type == WavePhaseType.NextBossSelection)
            Close();
    }
}

/// <summary>Lets the animation clip switch the boss's icon.</summary>
public sealed class BattleBossRouletteIconAnimationAdapter : Component
{
    Action? switchBossIcon, setFinalBossIcon;

    public void SetCallbacks(Action switchIcon, Action setFinalIcon) => (switchBossIcon, setFinalBossIcon) = (switchIcon, setFinalIcon);

    [AuthoredAction] public void SwitchBossIcon() => switchBossIcon?.Invoke();
    [AuthoredAction] public void SetFinalBossIcon() => setFinalBossIcon?.Invoke();
}
