using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Shows shields next to the remaining hearts, which are children of the same object.</summary>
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

        // A shield that replaces another is intact, whatever the other one has lost.
        foreach (var shield in shields)
            EngineObject.Destroy(shield.Owner);
        shields.Clear();
        currentShields = 0;
        var hasShield = player.HasModifier(ModifierTag.BossShield) || player.HasModifier(ModifierTag.MonsterShield);
        ShowShields(hasShield ? player.GetShield() : 0, player.GetHealth());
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
        for (var i = Math.Min(currentShields, shields.Count) - 1; i >= count; i--)
            shields[i].LoseHeart();
        for (var i = currentShields; i < count && i < shields.Count; i++)
            shields[i].RestoreHeart();
        while (shields.Count < count)
            shields.Add(shieldTemplate.Owner.Clone(Transform).Get<HeartView>()!);

        currentShields = count;
        Arrange(health);
    }

    void Arrange(int health)
    {
        // Five icons or more would run under the cards beside them. Lost ones keep their place.
        row?.Spacing = battleDataProvider.GetPlayerStartHealth() + shields.Count >= Crowd ? SpacingInCrowd : spacing ??= row.Spacing;

        var first = rightAligned ? battleDataProvider.GetPlayerStartHealth() - health : health;
        for (var i = 0; i < currentShields && i < shields.Count; i++)
            shields[HeartView.IndexOf(i, shields.Count, rightAligned)].Transform.SiblingIndex = first + i;
    }
}
