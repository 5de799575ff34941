using Quorvel.Engine;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Spells;

/// <summary>The menu of a tapped spell, to view or equip it.</summary>
public sealed class SpellSelectedFoldout : UiBehaviour
{
    [Authored] SpellCollectionItemView spellView = null!;
    [Authored] OutsideAreaClickDetector outsideAreaClickDetector = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly ISpellDataProvider spells = null!;

    SpellCollectionItemView tile = null!;
    Action? infoAction, selectAction;

    public bool IsShown => Owner.ActiveSelf;

    public void Show(SpellCollectionItemView parent, Action onInfo, Action onSelect)
    {
        Hide();
        (tile, infoAction, selectAction) = (parent, onInfo, onSelect);
        Owner.SetActive(true);
        Transform.SetAsLast();
        Rect.MoveOver(tile.Rect);
        var spell = parent.Definition;
        spellView.Setup(spell, icons.GetSpellIcon(spell), spells.GetAvailableAmount(spell), isUnlocked: true, showSpellEquippedIndicator: false, onClickAction: null);
        outsideAreaClickDetector.OutsideBackgroundClicked += Hide;
    }

    protected override void OnLateUpdate(float dt) => Rect.MoveOver(tile.Rect);

    public void Hide()
    {
        outsideAreaClickDetector.OutsideBackgroundClicked -= Hide;
        Owner.SetActive(false);
    }

    [AuthoredAction] public void Info() => HideAnd(infoAction);
    [AuthoredAction] public void Select() => HideAnd(selectAction);

    void HideAnd(Action? action)
    {
        Hide();
        action?.Invoke();
    }
}
