using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>What a player can still lose.</summary>
public sealed class BattleHudHeartsView : Component
{
    [Authored] HeartsViewBase heartsView = null!;
    [Authored] ShieldsView? shieldsView;

    public void Init(PlayerId playerId, bool isPvE)
    {
        heartsView.Init(playerId);
        if (!isPvE)
            shieldsView?.Init(playerId);
    }
}

public abstract class HeartsViewBase : Component
{
    [Inject] protected readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] protected readonly IMessageHubService messageHub = null!;
    protected PlayerId playerId;
    protected int currentHearts;

    public void Init(PlayerId player)
    {
        playerId = player;
        currentHearts = battleDataProvider.GetPlayerStartHealth();
        SetInitialHearts(currentHearts);
    }

    protected abstract void SetInitialHearts(int hearts);
    protected abstract void SetHearts(int previousHearts, int newHearts);

    protected override void OnEnabled() => messageHub.Subscribe<BattleMessages.PlayerHealthChangedMessage>(OnHealthChanged, this);
    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void OnHealthChanged(BattleMessages.PlayerHealthChangedMessage message)
    {
        if (message.PlayerId != playerId)
            return;
        SetHearts(currentHearts, message.NewHealth);
        currentHearts = message.NewHealth;
    }
}

/// <summary>One picture for each heart.</summary>
public sealed class HeartsView : HeartsViewBase
{
    [Authored] HeartView heartTemplate = null!;
    [Authored] bool rightAligned;
    readonly List<HeartView> heartViews = [];

    protected override void SetInitialHearts(int hearts)
    {
        foreach (var view in heartViews)
            EngineObject.Destroy(view.Owner);
        heartViews.Clear();
        for (var i = 0; i < hearts; i++)
            heartViews.Add(heartTemplate.Owner.Clone(Transform).Get<HeartView>()!);
    }

    protected override void SetHearts(int previousHearts, int newHearts)
    {
        for (var i = Math.Min(previousHearts, heartViews.Count) - 1; i >= Math.Max(newHearts, 0); i--)
            heartViews[HeartView.IndexOf(i, heartViews.Count, rightAligned)].LoseHeart();
        for (var i = Math.Max(previousHearts, 0); i < newHearts && i < heartViews.Count; i++)
            heartViews[HeartView.IndexOf(i, heartViews.Count, rightAligned)].RestoreHeart();
    }
}

/// <summary>One number for hearts and shields.</summary>
public sealed class NumericHeartsView : HeartsViewBase
{
    [Authored] Text heartsNumber = null!;
    int currentShields;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        messageHub.Subscribe<BattleMessages.PlayerShieldChangedMessage>(OnShieldChanged, this);
        // The shields go with the match that they were won in, and nobody says so.
        messageHub.Subscribe<BattleMessages.RestartBattleMessage>(_ => SetShields(0), this);
    }

    protected override void SetInitialHearts(int hearts) => Show(hearts);
    protected override void SetHearts(int previousHearts, int newHearts) => Show(newHearts);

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

    void Show(int hearts) => heartsNumber.SetFormatted("{0}", hearts + currentShields);
}

/// <summary>A heart, or a shield.</summary>
public sealed class HeartView : Component
{
    static readonly int LooseHeartTrigger = Animator.Id("LooseHeart"), RestoreHeartTrigger = Animator.Id("RestoreHeart");

    [Authored(From = Search.Self)] Animator animator = null!;

    public void LoseHeart() => animator.SetTrigger(LooseHeartTrigger);
    public void RestoreHeart() => animator.SetTrigger(RestoreHeartTrigger);

    /// <summary>The last one goes first; in a row that ends at the right edge that is the one on the left.</summary>
    internal static int IndexOf(int heart, int count, bool rightAligned) => rightAligned ? count - 1 - heart : heart;
}

/// <summary>Shields stand beside the hearts that are left: both hang below one object.</summary>
public sealed class ShieldsView : Component
{
    const int Crowd = 5;
    const float SpacingInCrowd = -14;

    [Authored] HeartView shieldTemplate = null!;
    [Authored(From = Search.Self)] HorizontalGroup? row;
    [Authored] bool rightAligned;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;

    readonly List<HeartView> shields = [];
    float? spacing;
    PlayerId playerId;
    int currentShields;

    IReadOnlyPlayerEntity? Player => simulationController.CurrentFrame.State.GetPlayerEntity(playerId);

    public void Init(PlayerId player) => playerId = player;

    protected override void OnEnabled()
    {
        messageHub.Subscribe<SimulationMessages.PowerUpShieldChangedMessage>(OnPowerUpShieldChanged, this);
        messageHub.Subscribe<BattleMessages.PlayerShieldChangedMessage>(OnShieldChanged, this);
        messageHub.Subscribe<BattleMessages.PlayerHealthChangedMessage>(OnHealthChanged, this);
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void OnPowerUpShieldChanged(SimulationMessages.PowerUpShieldChangedMessage message)
    {
        if (message.PlayerId != playerId || Player is not { } player)
            return;
        if (player.HasModifier(ModifierTag.BossShield) || player.HasModifier(ModifierTag.MonsterShield))
        {
            ShowShields(player.GetShield(), player.GetHealth());
            return;
        }

        foreach (var shield in shields)
            EngineObject.Destroy(shield.Owner);
        shields.Clear();
        currentShields = 0;
    }

    void OnShieldChanged(BattleMessages.PlayerShieldChangedMessage message)
    {
        if (message.PlayerId == playerId && Player is { } player)
            ShowShields(message.NewShield, player.GetHealth());
    }

    void OnHealthChanged(BattleMessages.PlayerHealthChangedMessage message)
    {
        if (message.PlayerId == playerId)
            Arrange(message.NewHealth);
    }

    void ShowShields(int count, int health)
    {
        if (count > shields.Count)
        {
            while (shields.Count < count)
                shields.Add(shieldTemplate.Owner.Clone(Transform).Get<HeartView>()!);
        }
        else
        {
            for (var i = Math.Min(currentShields, shields.Count) - 1; i >= count; i--)
                shields[i].LoseHeart();
            for (var i = currentShields; i < count; i++)
                shields[i].RestoreHeart();
        }

        currentShields = count;
        Arrange(health);
    }

    void Arrange(int health)
    {
        // Five and more would run under the cards beside them.
        row?.Spacing = battleDataProvider.GetPlayerStartHealth() + currentShields >= Crowd ? SpacingInCrowd : spacing ??= row.Spacing;

        var first = rightAligned ? battleDataProvider.GetPlayerStartHealth() - health : health;
        for (var i = 0; i < currentShields && i < shields.Count; i++)
            shields[HeartView.IndexOf(i, shields.Count, rightAligned)].Transform.SiblingIndex = first + i;
    }
}
