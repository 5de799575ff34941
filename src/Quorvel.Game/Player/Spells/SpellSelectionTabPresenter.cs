using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Spells;

/// <summary>The player's spells, and the slots for the three that they take into PvP battles.</summary>
public sealed class SpellSelectionTabPresenter : Component
{
    [Authored] List<SpellSlotView> spellSlots = [];
    [Authored] SceneObject collectionContainer = null!;
    [Authored] RowList collection = null!;
    [Authored] Text collectedAmountText = null!;
    [Authored] SpellSelectedFoldout foldout = null!;
    [Authored] SceneObject equipContainer = null!;
    [Authored] SpellCollectionItemView equipSpellView = null!;
    [Authored] SpellFlight flight = null!;

    /// <summary>Moves the spell that swaps slots with the new one.</summary>
    [Authored] SpellFlight hop = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly ISpellDataProvider spells = null!;
    [Inject] readonly ISpellService spellService = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IArenaLadderDataProvider arenaLadder = null!;
    [Inject] readonly IAudioService audio = null!;
    [Inject] readonly AudioAssetCatalogue sounds = null!;

    readonly List<SpellCollectionItemView> spellItemViews = [];
    List<SpellDefinition> sortedSpellDefinitions = [];
    SpellDefinition? selectedSpell, chosen;

    /// <summary>Receives the icon of the selected spell.</summary>
    public Action<Sprite?>? Chosen { get; set; }

    public void SetVisible(bool visible) => Owner.SetActive(visible);

    protected override void OnCreated() => sortedSpellDefinitions = [.. definitions.GetAll<SpellDefinition>().Order(new SpellDefinitionSortingHelper())];

    protected override void OnEnabled()
    {
        messageHub.Subscribe<InventoryMessages.InventoryUpdatedMessage>(OnInventoryUpdated, this);
        for (int i = 0; i < spellSlots.Count; i++)
            spellSlots[i].Setup(i, OnSlotClicked);
        foldout.Hide();
        EnterSpellEquipState(null);
        Redraw();
        AppearInTurn.Play(collection.Transform);
        Choose(chosen ?? sortedSpellDefinitions.Find(spells.IsSpellEquipped) ?? sortedSpellDefinitions.Find(IsUnlocked));
    }

    void Choose(SpellDefinition? spell)
    {
        chosen = spell;
        Chosen?.Invoke(spell is null ? null : icons.GetSpellIcon(spell));
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    [AuthoredAction] public void CancelEquipping() => EnterSpellEquipState(null);

    /// <summary>Closes the foldout, or cancels the selection of a slot.</summary>
    /// <returns>False if neither is open, or if another tab is.</returns>
    public bool StepBack()
    {
        if (!IsActiveAndEnabled || !foldout.IsShown && selectedSpell is null)
            return false;
        foldout.Hide();
        EnterSpellEquipState(null);
        return true;
    }

    void OnInventoryUpdated(InventoryMessages.InventoryUpdatedMessage message)
    {
        if (message.Definition is SpellDefinition)
            Redraw();
    }

    void Redraw()
    {
        UpdateEquippedSlots();
        UpdateCollection();
    }

    void UpdateEquippedSlots()
    {
        for (int i = 0; i < spellSlots.Count; i++)
            spellSlots[i].ShowSpell(spells.GetEquippedSpell(i) is { } spell ? icons.GetSpellIcon(spell) : null);
    }

    void UpdateCollection()
    {
        spellItemViews.Clear();
        collection.Show<SpellCollectionItemView, SpellDefinition>(sortedSpellDefinitions, (view, spell) =>
        {
            var stock = spells.GetAvailableAmount(spell);
            view.Owner.Name = spell.DefinitionId;
            view.Get<TutorialSceneObject>()?.Register($"Spells.{spell.DefinitionId}");
            view.Setup(spell, icons.GetSpellIcon(spell), stock, stock > 0 || IsUnlocked(spell), spells.IsSpellEquipped(spell), OnSpellClicked);
            spellItemViews.Add(view);
        });
        collectedAmountText.Content = Loca.GetText(
            LocaKeys.Features.CraftingRoom.SpellCollection.CollectedAmountText,
            [sortedSpellDefinitions.Count(IsUnlocked), sortedSpellDefinitions.Count]);
    }

    bool IsUnlocked(SpellDefinition spell) => arenaLadder.GetLadderProgress().MaxProgress >= spell.UnlockTrophies;

    void OnSpellClicked(SpellCollectionItemView view)
    {
        if (!view.Unlocked)
        {
            view.Transform.Rattle();
            return;
        }

        Choose(view.Definition);
        foldout.Show(view, onInfo: () => OpenInfo(view.Definition), onSelect: () => EnterSpellEquipState(view.Definition));
    }

    /// <param name="spell">The spell to choose a slot for; null ends the selection.</param>
    void EnterSpellEquipState(SpellDefinition? spell)
    {
        selectedSpell = spell;
        equipContainer.SetActive(spell is not null);
        collectionContainer.SetActive(spell is null);
        spellSlots.ForEach(slot => slot.CallForSpell(spell is not null));
        if (spell is not null)
            equipSpellView.Setup(spell, icons.GetSpellIcon(spell), spells.GetAvailableAmount(spell), isUnlocked: true, showSpellEquippedIndicator: false, onClickAction: null);
    }

    void OnSlotClicked(int index)
    {
        if (selectedSpell is not { } spell)
            return;
        var isThere = spells.GetEquippedSpell(index) == spell;
        EnterSpellEquipState(null);
        if (isThere)
            return;
        var left = spellSlots.FindIndex(slot => spells.GetEquippedSpell(spellSlots.IndexOf(slot)) == spell);
        spellService.EquipSpell(index, spell);
        Redraw();
        Fly(flight, spell, equipSpellView.Rect, spellSlots[index]);
        if (left >= 0 && spells.GetEquippedSpell(left) is { } other)
            Fly(hop, other, spellSlots[index].Place, spellSlots[left]);
    }

    void Fly(SpellFlight bottle, SpellDefinition spell, RectTransform from, SpellSlotView slot)
    {
        var picture = icons.GetSpellIcon(spell);
        slot.ShowSpell(null);
        bottle.Fly(picture, from, slot.Place, onLanded: () =>
        {
            slot.ShowSpell(picture);
            slot.Land();
            audio.PlaySoundEffect(sounds.Battle_Unit_Placement);
        });
    }

    void OpenInfo(SpellDefinition spell) => ui.Open(new SpellInfoPopupData(
        spell, (current, goToNext) => OpenInfo(LockableCollectionHelper.FindNextDefinition(current, goToNext, spellItemViews))));
}
