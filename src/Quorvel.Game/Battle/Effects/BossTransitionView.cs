using System.Numerics;
using Quorvel.Audio;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>The boss on its way to the board.</summary>
public sealed class BossTransitionView : Component
{
    [Authored] Text healthText = null!;
    [Authored] SpriteRenderer spriteRenderer = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IconFactory iconFactory = null!;

    /// <summary>Emitted where the boss lands.</summary>
    [Authored] ParticleSystem? dust;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;

    Action<BossTransitionView>? onMaxCountReached;

    [Authored] public BossTransitionTargetItem TargetItem { get; private set; } = null!;
    [Authored(From = Search.Self)] public ItemAnimationContainer ItemAnimationContainer { get; private set; } = null!;

    public PlayerId PlayerId { get; private set; }

    public void InitializeView(PlayerId playerId, TargetId targetId)
    {
        PlayerId = playerId;
        TargetItem.TargetId = targetId;
        TargetItem.OnMaxCountReached = () => onMaxCountReached?.Invoke(this);
        if (simulationController.CurrentFrame.State.GetWaveBossDefinitionId() is { Length: > 0 } bossId)
            spriteRenderer.Sprite = iconFactory.GetMonsterIcon(bossId);
    }

    public void SetText(int health)
    {
        healthText.Content = health < 1 ? "" : NumberLocalization.ToSimpleValue(health);
        healthText.Owner.SetActive(health >= 1);
    }

    /// <summary>Plays a sound for every monster that flies in from now on, each higher than the last.</summary>
    public void Land(float volume)
    {
        const float LowestNote = 0.9f, HighestNote = 1.3f, Step = 0.04f;

        dust?.Play();
        var note = LowestNote;
        TargetItem.OnSourceArrivedFn = _ =>
        {
            audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Monster_Death, 0.3f * volume, note);
            note = MathF.Min(note + Step, HighestNote);
            Tween.Kill(healthText.Transform);
            healthText.Transform.LocalScale = new(1.15f);
            healthText.Transform.TweenScale(1, 0.12f);
        };
    }

    public void SubscribeOnMaxCountReached(Action<BossTransitionView> callback) => onMaxCountReached += callback;
    public void UnsubscribeOnMaxCountReached(Action<BossTransitionView> callback) => onMaxCountReached -= callback;

    public void SetManualStepDone() => ItemAnimationContainer.Animation.GetFirst<Manual>()?.SetFinished();
}

/// <summary>A monster on its way into the boss.</summary>
public sealed class BossTransitionMonsterView : Component
{
    [Authored] Text healthText = null!;
    [Authored] SpriteRenderer spriteRenderer = null!;
    [Inject] readonly IconFactory iconFactory = null!;

    public void SetIcon(string monsterId) => spriteRenderer.Sprite = iconFactory.GetMonsterIcon(monsterId);

    /// <summary>Abbreviated as on the monster itself: in late waves, eight digits would overlap the neighbouring numbers.</summary>
    public void SetText(int health) => healthText.SetSimpleValue(health);
}

/// <summary>Counts the health that flies into the boss.</summary>
public sealed class BossTransitionTargetItem : AbstractTargetItemCounting
{
    [Authored] Text? countingText;

    public Action? OnMaxCountReached { get; set; }

    protected override void OnAmountChanged() => countingText?.Content = NumberLocalization.ToSimpleValue(Amount);

    protected override void OnMaxReached() => OnMaxCountReached?.Invoke();
}
