using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.PowerUps;

/// <summary>All power-ups, in the order in which they unlock.</summary>
public sealed class PowerUpsTabPresenter : Component
{
    [Authored] Text collectedAmountText = null!;
    [Authored] RowList collection = null!;

    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly IArenaLadderDataProvider arenaLadder = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IUiService ui = null!;

    readonly List<PowerUpItemView> loadedViews = [];
    PowerUpDefinition? chosen;

    /// <summary>Receives the icon of the selected power-up.</summary>
    public Action<Sprite?>? Chosen { get; set; }

    public void SetVisible(bool visible) => Owner.SetActive(visible);

    protected override void OnEnabled()
    {
        var progress = arenaLadder.GetLadderProgress().MaxProgress;
        // A stable sort: power-ups with equal trophies keep the order of the game design.
        List<PowerUpDefinition> all = [.. definitions.GetAll<PowerUpDefinition>().OrderBy(powerUp => powerUp.UnlockTrophies)];
        loadedViews.Clear();
        collection.Show<PowerUpItemView, PowerUpDefinition>(all, (view, powerUp) =>
        {
            view.Owner.Name = powerUp.DefinitionId;
            view.Clicked = data => OpenPopup(view, data);
            view.SetView(new(powerUp, icons.GetPowerUpIcon(powerUp.DefinitionId), Locked: progress < powerUp.UnlockTrophies));
            loadedViews.Add(view);
        });
        AppearInTurn.Play(collection.Transform);
        collectedAmountText.Content = Loca.GetText(
            LocaKeys.Features.CraftingRoom.SpellCollection.CollectedAmountText, [loadedViews.Count(view => view.Unlocked), all.Count]);
        Choose(chosen ?? loadedViews.Find(view => view.Unlocked)?.Definition);
    }

    void Choose(PowerUpDefinition? powerUp)
    {
        chosen = powerUp;
        Chosen?.Invoke(powerUp is null ? null : icons.GetPowerUpIcon(powerUp.DefinitionId));
    }

    /// <summary>Locked power-ups rattle before their popup opens.</summary>
    void OpenPopup(PowerUpItemView view, PowerUpViewData data)
    {
        if (data.Locked)
            view.Transform.Rattle().OnComplete(Open);
        else
            Open();

        void Open()
        {
            // The player may have left the tab during the rattle.
            if (!IsActiveAndEnabled)
                return;
            if (!data.Locked)
                Choose(data.Definition);
            ui.Open(data with { OpenNextAction = OpenNextInfo });
        }
    }

    void OpenNextInfo(PowerUpDefinition definition, bool goToNext)
    {
        var next = LockableCollectionHelper.FindNextDefinition(definition, goToNext, loadedViews);
        Choose(next);
        ui.Open(new PowerUpViewData(next, icons.GetPowerUpIcon(next.DefinitionId), Locked: false, OpenNextInfo));
    }
}
