using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Ui;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>A button from which a spell flies.</summary>
public interface ISpellOrigin
{
    SpellDefinition? SpellDefinition { get; }
    Transform Transform { get; }
}

/// <summary>Animates spells flying from their buttons, or from the opponent's side, to their targets.</summary>
public sealed class SpellAnimationPresenter : Component
{
    const string AnimationSuffix = "_animation";

    /// <summary>Targets above the middle of each board; 0 is the local player's.</summary>
    const int BoardTargetGroup = 6003;

    [Authored] Transform enemySpellsOrigin = null!;

    /// <summary>Spells that harm the opponent without targeting a unit or monster.</summary>
    [Authored] List<string> spellsForRival = [];

    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IPlayersDataProvider playersDataProvider = null!;
    [Inject] readonly BattleCamera battleCamera = null!;
    [Inject] readonly UiRoot uiRoot = null!;

    /// <summary>Maintained by the screen that holds the buttons.</summary>
    public List<ISpellOrigin> OwnSpellButtons { get; } = [];

    protected override void OnEnabled() =>
        messageHubService.Subscribe<SimulationMessages.TriggerSpellAnimationMessage>(OnTriggerSpellAnimation, this);

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    void OnTriggerSpellAnimation(SimulationMessages.TriggerSpellAnimationMessage message)
    {
        var isOwnSpell = message.PlayerId == playersDataProvider.GetOwnPlayerId();
        var target = message.EntityId == EntityId.Invalid
            ? new TargetId(message.TargetId.Group, message.TargetId.Id)
            : new TargetId(EntityPresenter.EntityTargetGroup, message.EntityId.Value);
        if (target.IsManual)
            target = new(BoardTargetGroup, isOwnSpell == spellsForRival.Contains(message.DefinitionId) ? 1 : 0);
        TriggerAnimation(message.DefinitionId, isOwnSpell, target);
    }

    void TriggerAnimation(string definitionId, bool isOwnSpell, TargetId targetId)
    {
        var container = ItemAnimationObjectPool.Instance.Get(definitionId + AnimationSuffix, out var spell);
        if (container is null || spell is null)
            return;
        container.TargetId = targetId;
        spell.Transform.Position = GetPosition(isOwnSpell, definitionId);
        spell.Transform.SetParent(Transform);
        spell.Get<AllInSpellUnitPresenter>()?.SetCaster(isOwnSpell);
        container.Play();
    }

    Vector3 GetPosition(bool isOwnSpell, string definitionId)
    {
        if (!isOwnSpell)
            return enemySpellsOrigin.Position;
        var button = OwnSpellButtons.Find(button => button.SpellDefinition?.DefinitionId == definitionId);
        return button is null ? default : battleCamera.Camera.FromUi(uiRoot, button.Transform.Position);
    }
}
