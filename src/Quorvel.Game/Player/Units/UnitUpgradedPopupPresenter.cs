using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>Marks the moments of the upgrade's timeline that are handled in code.</summary>
public sealed class UpgradeAnimationTimelineMarker : TimelineMarker
{
    public enum UpgradeAnimationMarkerType
    {
        ReadyForUpgradeSequence = 0,
        EndUpgradeSequence = 1,
    }

    [Authored] public UpgradeAnimationMarkerType Type { get; private set; }

    /// <summary>The end marker must fire even if the player skips the animation, because it shows the result.</summary>
    public override MarkerFlags Flags => Type == UpgradeAnimationMarkerType.EndUpgradeSequence ? MarkerFlags.Retroactive : default;
}

/// <summary>Celebrates an upgrade: the spent cards fly into the hero, then its new stats appear.</summary>
public sealed class UnitUpgradedPopupPresenter : UiPresenter<UnitUpgradedPopupData>, ITimelineReceiver
{
    const string Particle = "FlyingParticleForUnitUpgrade";
    const int ParticleCount = 10;
    const float DrainSeconds = 2, RefillSeconds = 0.5f;
    const float PulseSeconds = 0.15f, PulseStrength = 0.4f;

    readonly List<Tween> runningTweens = [];
    readonly List<AbstractItemAnimationContainer> runningParticles = [];
    Tween? pulse;
    AudioSource? risingNotes;

    [Authored] Text unitNameText = null!;
    [Authored] UnitUnlockedView unitView = null!;
    /// <summary>The target of the particles, which shakes when they arrive.</summary>
    [Authored] TargetItem pulseTarget = null!;
    [Authored] Slider upgradeBar = null!;
    [Authored] Text upgradeBarText = null!;
    [Authored] List<UnitInfoStatView> statRows = [];
    [Authored] TimelinePlayer timeline = null!;

    [Inject] readonly UnitStatsDisplayHelper statsDisplay = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IItemAnimationObjectPool objectPool = null!;
    [Inject] readonly IAudioService audio = null!;
    [Inject] readonly AudioAssetCatalogue sounds = null!;

    protected override void OnOpening()
    {
        timeline.Stop();
        timeline.Evaluate();
    }

    protected override void OnSetInitialData()
    {
        unitNameText.Content = UiData.UnitDefinition.GetLocalizedName();
        unitView.SetData(
            UiData.UnitDefinition, UiData.Level - 1, UiData.RemainingCards + UiData.RequiredCardsForLevelUp, UiData.RequiredCardsForLevelUp);

        var stats = statsDisplay.GetFormattedAndOverriddenUnitStatsDiff(UiData.UnitDefinition, UiData.Level, UiData.Level - 1);
        if (stats.Count > statRows.Count)
            CoreLogger.Warning(LoggerGame.Game_Ui, $"{UiData.UnitDefinition} has {stats.Count} stats, but there are only {statRows.Count} rows for them.");
        for (int i = 0; i < statRows.Count; i++)
        {
            statRows[i].Owner.SetActive(i < stats.Count);
            if (i < stats.Count)
                Show(statRows[i], stats[i]);
        }
    }

    protected override void OnOpened() => timeline.Play();

    protected override void OnClosed() => ClearRunningUpgradeAnimations();

    void ITimelineReceiver.OnNotify(TimelinePlayer origin, TimelineMarker marker, object? context)
    {
        switch (marker)
        {
            case UpgradeAnimationTimelineMarker { Type: UpgradeAnimationTimelineMarker.UpgradeAnimationMarkerType.ReadyForUpgradeSequence }:
                OnReadyForUpgradeSequence();
                break;
            case UpgradeAnimationTimelineMarker { Type: UpgradeAnimationTimelineMarker.UpgradeAnimationMarkerType.EndUpgradeSequence }:
                OnEndUpgradeSequence();
                break;
            case UpgradeAnimationTimelineMarker { Type: var unknown }:
                CoreLogger.Error(LoggerGame.Game_Ui, $"Unknown marker type: {unknown}");
                break;
        }
    }

    /// <summary>The first tap skips to the result, the second closes the popup.</summary>
    [AuthoredAction]
    public void HandleButtonClicked()
    {
        if (timeline.Time >= timeline.Duration)
        {
            Close();
            return;
        }

        timeline.Time = timeline.Duration;
        timeline.Evaluate();
    }

    void Show(UnitInfoStatView row, UnitStatsDisplayHelper.StatDiff stat)
    {
        var gain = stat.NewStat.RawValue - stat.OldStat.RawValue;
        row.SetData(
            UnitStatsDisplayHelper.GetLocalizedStatName(stat.StatName), stat.NewStat.FormattedString, icons.GetUnitStatIcon(stat.StatName),
            gain == Fix64.Zero ? "" : statsDisplay.GetFormattedStatDiff(UiData.UnitDefinition, stat.StatName, gain));
    }

    [AuthoredAction] public void PresentStats() => audio.PlaySoundEffect(sounds.TrainingRoom_PresentingUpgradedStats);

    void OnReadyForUpgradeSequence()
    {
        ClearRunningUpgradeAnimations();
        risingNotes = audio.PlaySoundEffect(sounds.TrainingRoom_UpgradingCardSequence);
        runningTweens.Add(upgradeBar.TweenValue(0, DrainSeconds));
        runningTweens.Add(Tween.Value(UiData.RemainingCards + UiData.RequiredCardsForLevelUp, UiData.RemainingCards, DrainSeconds, cards =>
            upgradeBarText.SetFormatted("{0}/{1}", cards, UiData.RequiredCardsForLevelUp)).On(this));
        SpawnUpgradeParticles();
    }

    void SpawnUpgradeParticles()
    {
        for (int i = 0; i < ParticleCount; i++)
        {
            if (objectPool.Get(Particle, Transform) is not { } particle)
                return;
            particle.TargetId = pulseTarget.TargetId;
            particle.Transform.Position = upgradeBar.Transform.Position;
            particle.OnFinishFn = (_, _) => PlayPulseOnTarget();
            particle.Play(Synchronization.Next);
            runningParticles.Add(particle);
        }
    }

    void PlayPulseOnTarget()
    {
        if (pulse is not { IsActive: true })
            pulse = pulseTarget.Transform.TweenShakeScale(PulseSeconds, PulseStrength);
    }

    void OnEndUpgradeSequence()
    {
        ClearRunningUpgradeAnimations();
        audio.PlaySoundEffect(sounds.TrainingRoom_FinishedUpgradingStats);
        unitView.SetData(UiData.UnitDefinition, UiData.Level, UiData.RemainingCards, UiData.RequiredCardsForNextLevel);
        upgradeBar.Value = 0;
        runningTweens.Add(upgradeBar.TweenValue(UiData.RemainingCards, RefillSeconds));
    }

    void ClearRunningUpgradeAnimations()
    {
        risingNotes?.Stop();
        risingNotes = null;
        foreach (var tween in runningTweens)
            tween.Kill();
        runningTweens.Clear();
        foreach (var particle in runningParticles)
        {
            particle.OnFinishFn = null;
            particle.Stop(stopDependents: true, forceStop: false);
        }
        runningParticles.Clear();
    }
}
