using System.Collections;
using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>The heroes of the small fight. They are placed by a button or a step, and merged by the player.</summary>
public sealed class TutorialUnitPresenter : TutorialEntityPresenter
{
    /// <summary>The key of the value for all types that have none of their own.</summary>
    public const string AllOthers = "";
    const string ProjectileSuffix = "_projectile";
    const string ColdMage = "unit_coldMage";
    const int LastMergeableRank = 6;

    /// <summary>For ranks 1 to 5.</summary>
    static readonly List<float> defaultShootFrequencies = [1, 0.8f, 0.6f, 0.4f, 0.2f];

    [Authored] readonly Material? unitEnabledMaterial;
    [Authored] readonly Material? unitDisabledMaterial;
    [Authored] readonly Material? unitBackgroundDisabledMaterial;
    [Authored] readonly TutorialMonsterPresenter tutorialMonsterPresenter = null!;
    [Authored] readonly TutorialProjectilePresenter tutorialProjectilePresenter = null!;
    [Authored] readonly BoardPositions boardPositions = null!;
    [Authored] readonly DefaultButton spawnUnitButton = null!;

    /// <summary>Starts again with the first unit type after the last one.</summary>
    [Authored] readonly bool cycleUnitSpawning;

    readonly Dictionary<string, UnitFrequencyData> unitShootFrequencies = [];

    /// <summary>Incremented by each button press and by each new unit.</summary>
    int unitSpawnIndex;
    int unitsMade;

    /// <summary>The slot on which the player has dropped the next hero's card.</summary>
    UnitPosition? chosenPosition;

    /// <summary>By template name.</summary>
    public Dictionary<string, int> Health { get; } = new() { [AllOthers] = 20 };
    public Dictionary<string, int> Damage { get; } = new() { [AllOthers] = 30 };

    public List<TutorialUnit> Units { get; } = [];
    public override IEnumerable<TutorialEntity> Entities => Units;
    public bool IsBoardFull => Units.Count >= boardPositions.UnitPositions.Count;

    public IEnumerator Init(IReadOnlyList<UnitAsset> unitAssets)
    {
        foreach (var asset in unitAssets)
        {
            EntityIds.Add(asset.UnitId);
            unitShootFrequencies[asset.UnitId] = UnitFrequencyData.Of(asset, defaultShootFrequencies);
        }
        yield return LoadAssets();
        spawnUnitButton.OnClick.Add(OnSpawnUnitButtonClicked);
    }

    public int GetMonsterHealth(string monsterId) => Health.GetValueOrDefault(monsterId, Health[AllOthers]);
    public int GetUnitDamage(string unitId) => Damage.GetValueOrDefault(unitId, Damage[AllOthers]);

    // ------------------------------------------------------------------ shooting

    protected override void Tick(float battleTime)
    {
        foreach (var unit in Units)
        {
            if (unit.UpdateProjectileLaunch(Time.Delta))
                tutorialProjectilePresenter.SpawnProjectile(unit, unit.EntityId + ProjectileSuffix);
            unit.ShotTime += Time.Delta;
            if (unit.ShotTime > unit.ShootFrequency)
            {
                unit.ShotTime %= unit.ShootFrequency;
                if (UpdateTargetIfNecessary(unit))
                    unit.StartShootAnimation();
            }
            if (tutorialMonsterPresenter.GetMonster(unit.TargetMonster.Id) is { } target)
                unit.View.AimAt(target.WorldPosition);
        }
    }

    /// <returns>True if there is a target.</returns>
    bool UpdateTargetIfNecessary(TutorialUnit unit)
    {
        var monsters = tutorialMonsterPresenter.Monsters;
        if (monsters.Count == 0)
            return false;
        var candidate = tutorialMonsterPresenter.GetMonster(unit.TargetMonster.Id);
        var furthest = Fix64.Zero;
        foreach (var monster in monsters)
        {
            // The cold mage freezes one monster after the other, so it ignores frozen ones.
            if (monster.IsFrozen && unit.EntityId == ColdMage)
                continue;
            if (monster.IsValidTarget && monster.Position > furthest)
                (candidate, furthest) = (monster, monster.Position);
        }

        // The other heroes ignore a monster that this shot will kill.
        if (candidate?.WillBeDeadAfterNextShot(GetMonsterHealth(candidate.EntityId), GetUnitDamage(unit.EntityId)) == true)
            candidate.IsValidTarget = false;
        unit.TargetMonster = (candidate ?? monsters[0]).TargetId;
        return true;
    }

    public void UpdateShootFrequency(UnitFrequencyData data)
    {
        unitShootFrequencies[data.UnitAsset.UnitId] = data;
        foreach (var unit in Units)
            if (unit.EntityId == data.UnitAsset.UnitId)
                unit.UpdateUnitShootFrequency(data.GetShootFrequency(unit.MergeRank));
    }

    // ------------------------------------------------------------------ placing

    void OnSpawnUnitButtonClicked()
    {
        SpawnNextUnitAtRandomPosition();
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Unit_Placement);
    }

    public void SpawnNextUnitAtRandomPosition()
    {
        int pick = unitSpawnIndex++;
        if (FindRandomFreePosition() is { } slot)
            SpawnUnit(GetTemplate(pick), slot, mergeRank: 1);
        SetSpawnButtonInteractable(!IsBoardFull);
    }

    /// <summary>Does nothing if the board is full.</summary>
    public void SpawnUnitAtRandomPosition(string templateName, int mergeRank)
    {
        if (FindRandomFreePosition() is { } slot)
            SpawnUnit(templateName, slot, mergeRank);
    }

    string GetTemplate(int pick) => EntityIds[cycleUnitSpawning ? pick % EntityIds.Count : pick];

    /// <summary>Chooses the slot of the next hero.</summary>
    /// <returns>False if there is no free slot at this position.</returns>
    public bool ChoosePosition(Vector3 worldPosition)
    {
        if (boardPositions.GetUnitBoardPosition(worldPosition, out var slot) && GetUnit(slot!) is null)
            chosenPosition = slot;
        return chosenPosition is not null;
    }

    /// <summary>The slot chosen by the player, the middle one for the first unit, or else a random free one.</summary>
    UnitPosition? FindRandomFreePosition()
    {
        if (chosenPosition is { } chosen)
        {
            chosenPosition = null;
            return chosen;
        }
        var free = boardPositions.UnitPositions.Where(slot => GetUnit(slot) is null).ToList();
        if (Units.Count == 0)
            return free.Find(slot => slot.GridPosition == new IntVector2(2, 1));
        return free.Count == 0 ? null : free[Rnd.Range(0, free.Count)];
    }

    /// <exception cref="KeyNotFoundException">This unit type isn't listed in the scene's controller.</exception>
    public TutorialUnit SpawnUnit(string templateName, UnitPosition boardPosition, int mergeRank)
    {
        var frequencies = unitShootFrequencies[templateName];
        unitSpawnIndex++;
        var unit = new TutorialUnit(boardPositions, boardPosition, mergeRank, unitsMade++, baseEntityTemplateName, templateName, Transform);
        unit.UpdateUnitShootFrequency(frequencies.GetShootFrequency(mergeRank));
        Units.Add(unit);
        messageHubService.Publish(new TutorialMessages.TutorialUiSceneObjectCreatedMessage(unit.TutorialSceneObject.Owner, TutorialUnit.Group, ""));
        return unit;
    }

    public TutorialUnit? GetUnit(UnitPosition boardPosition) => Units.Find(unit => unit.BoardPosition == boardPosition);

    public void DestroyUnit(TutorialUnit unit)
    {
        Units.Remove(unit);
        unit.TutorialSceneObject.UpdateRegistry("", "");
        unit.Release();
    }

    public void SetSpawnButtonInteractable(bool interactable) => spawnUnitButton.SetInteractable(interactable, desaturateOnDisable: true);

    // ------------------------------------------------------------------ merging

    public static bool CanMerge(TutorialUnit source, TutorialUnit target) =>
        source != target && source.MergeRank == target.MergeRank && source.MergeRank <= LastMergeableRank;

    /// <summary>Merging two heroes of the same type keeps the type. Two different ones result in the next type in the list.</summary>
    public void MergeUnits(TutorialUnit source, TutorialUnit target)
    {
        int pick = unitSpawnIndex++;
        var (first, second) = (source.TutorialSceneObject.Owner, target.TutorialSceneObject.Owner);
        SpawnUnit(source.EntityId == target.EntityId ? source.EntityId : GetTemplate(pick), target.BoardPosition, target.MergeRank + 1);
        DestroyUnit(source);
        DestroyUnit(target);
        messageHubService.Publish(new TutorialMessages.UnitsMergedMessage(first, second));
        SetSpawnButtonInteractable(!IsBoardFull);
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Unit_Merge);
    }

    /// <summary>Greys out a hero that can't merge with the dragged one.</summary>
    public void SetUnitDisabled(TutorialUnit unit, bool disabled)
    {
        unit.View.SetSpriteMaterial(disabled ? unitDisabledMaterial : unitEnabledMaterial);
        unit.View.SetUnitBackgroundMaterial(disabled ? unitBackgroundDisabledMaterial : unitEnabledMaterial);
    }
}
