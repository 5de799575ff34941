using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>The spells that the player has equipped, with the remaining amount of each.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder)]
public sealed class SpellBarPresenter : Component
{
    [Authored] List<SpellButtonView> spellButtonViews = [];

    [Inject] readonly IMatchService matchService = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider simulationDataProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;

    PlayerId playerId;

    protected override void OnStart()
    {
        playerId = playerProvider.GetOwnPlayerId();
        var context = simulationDataProvider.GetMatchContext();
        if (!context.UseSpells)
        {
            Owner.SetActive(false);
            return;
        }

        var spells = context.GetPlayer(playerId)!.InitialSpellData;
        for (var i = 0; i < spellButtonViews.Count; i++)
        {
            if (i < spells.Count)
                spellButtonViews[i].SetData(spells[i].SpellDefinition, Cast);
            else
                spellButtonViews[i].ShowEmptySlot();
        }

        // Spells fly from these buttons.
        Engine.Components.First<SpellAnimationPresenter>()?.OwnSpellButtons.AddRange(spellButtonViews);
    }

    protected override void OnUpdate(float dt)
    {
        var frame = simulationController.CurrentFrame;
        if (frame.State.GetPlayerEntity(playerId) is not { } player)
            return;
        foreach (var view in spellButtonViews)
        {
            if (view.SpellDefinition is { } spell)
                UpdateView(view, spell, frame, player);
        }
    }

    void UpdateView(SpellButtonView view, SpellDefinition spell, IReadOnlySimulationFrame frame, IReadOnlyPlayerEntity player)
    {
        var isActiveInWave = SpellActivationHelper.IsActiveInWave(frame.State.GetCurrentWave(), spell, frame.State);
        var amount = player.GetAvailableSpellAmount(spell.DefinitionId);
        float progress;
        if (amount == 0)
            progress = 0;
        else if (frame.State.GetSpellReadyTick(playerId, spell.DefinitionId, out var readyTick))
            progress = frame.Tick >= readyTick ? 1 : GetCooldownProgress(spell, readyTick - frame.Tick);
        else
            progress = isActiveInWave ? 1 : 0;
        var canBeCast = progress >= 1
            && frame.State.IsPlayPhase()
            && SpellActivationHelper.CheckActivationConditions(spell.DefinitionId, frame.State, playerId, simulationDataProvider);
        view.UpdateButtonState(canBeCast, isActiveInWave, progress, amount);
    }

    static float GetCooldownProgress(SpellDefinition spell, uint ticksLeft) =>
        // Always below 1, as 1 means that the spell can be cast.
        spell.Cooldown == 0 ? 1 : MathF.Min(1 - ((float)TickUtils.TicksToSeconds(ticksLeft) / spell.Cooldown), 0.999f);

    void Cast(SpellDefinition spell) => matchService.CastSpell(playerId, spell.DefinitionId, simulationController.CurrentFrame.Tick);
}
