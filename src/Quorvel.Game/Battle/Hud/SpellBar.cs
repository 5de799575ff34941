using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The spells that the player brought, each with what is left of it.</summary>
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

        // Spells fly from here.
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
        // Never quite 1: that is for what can be cast.
        spell.Cooldown == 0 ? 1 : MathF.Min(1 - ((float)TickUtils.TicksToSeconds(ticksLeft) / spell.Cooldown), 0.999f);

    void Cast(SpellDefinition spell) => matchService.CastSpell(playerId, spell.DefinitionId, simulationController.CurrentFrame.Tick);
}

/// <summary>One spell: full when it can be cast again.</summary>
public sealed class SpellButtonView : Component, ISpellOrigin
{
    [Authored] DefaultButton button = null!;
    [Authored] Image spellIcon = null!, noSpellIcon = null!, spellCooldownFill = null!, spellCooldownFillContainer = null!;
    [Authored] Sprite spellCooldownFillActive = null!, spellCooldownFillInactive = null!;
    [Authored] Text amountText = null!;
    [Authored] SceneObject readyVFX = null!;
    [Inject] readonly IconFactory iconFactory = null!;

    Action<SpellDefinition>? callback;
    bool? interactableShown;
    long? amountShown;

    public SpellDefinition? SpellDefinition { get; private set; }

    [AuthoredAction]
    public void Cast()
    {
        if (SpellDefinition is { } spell)
            callback?.Invoke(spell);
    }

    public void SetData(SpellDefinition spell, Action<SpellDefinition> onClick)
    {
        (SpellDefinition, callback) = (spell, onClick);
        ShowSpell(true);
        spellIcon.Sprite = iconFactory.GetSpellIcon(spell);
    }

    /// <summary>Every frame: only what has changed is touched.</summary>
    public void UpdateButtonState(bool interactable, bool isActiveInWave, float progress, long availableAmount)
    {
        SetInteractable(interactable);
        spellCooldownFill.FillAmount = progress;
        spellCooldownFill.Sprite = isActiveInWave ? spellCooldownFillActive : spellCooldownFillInactive;
        readyVFX.SetActive(progress >= 1 && interactable);
        if (amountShown == availableAmount)
            return;
        amountShown = availableAmount;
        amountText.Content = NumberLocalization.ToSimpleValue(availableAmount);
    }

    public void ShowEmptySlot()
    {
        Owner.SetActive(true);
        SetInteractable(false);
        ShowSpell(false);
        readyVFX.SetActive(false);
    }

    void ShowSpell(bool hasSpell)
    {
        noSpellIcon.Owner.SetActive(!hasSpell);
        spellIcon.Owner.SetActive(hasSpell);
        amountText.Owner.SetActive(hasSpell);
        spellCooldownFillContainer.Owner.SetActive(hasSpell);
    }

    void SetInteractable(bool interactable)
    {
        if (interactableShown == interactable)
            return;
        interactableShown = interactable;
        button.SetInteractable(interactable, desaturateOnDisable: true);
    }
}
