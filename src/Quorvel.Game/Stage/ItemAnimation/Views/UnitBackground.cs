using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>The plate under a hero. Its shape shows the merge rank, its colour identifies the hero.</summary>
public sealed class UnitBackground : Component
{
    [Authored] UnitBackgroundDefinitions unitBackgroundDefinitions = null!;
    [Authored] UnitColorDefinitions unitColorDefinitions = null!;
    [Authored] SpriteRenderer mainRenderer = null!, outlineRenderer = null!;

    /// <param name="mergeRank">Starts at 1, and is clamped to the available definitions.</param>
    public void SetMergeRank(int mergeRank, string unitId)
    {
        int index = Math.Clamp(mergeRank - 1, 0, unitBackgroundDefinitions.Count - 1);
        mainRenderer.Sprite = unitBackgroundDefinitions.GetMainSprite(index);
        outlineRenderer.Sprite = unitBackgroundDefinitions.GetOutlineSprite(index);
        // The outline sprites aren't tinted: they have the same colours for all heroes.
        mainRenderer.Color = unitColorDefinitions.GetDefinitionForUnit(unitId).MainColor;
    }

    public void SetBackgroundActive(bool active) => mainRenderer.Owner.SetActive(active);

    public void SetSpriteMaterial(Material? material) => (mainRenderer.SharedMaterial, outlineRenderer.SharedMaterial) = (material, material);
    public void SetSortingLayer(string name) => (mainRenderer.SortingLayer, outlineRenderer.SortingLayer) = (name, name);
}

/// <summary>The plates by merge rank, starting with the first.</summary>
public sealed class UnitBackgroundDefinitions : ConfigAsset
{
    [AuthoredType]
    sealed class UnitBackgroundDefinition
    {
        [Authored] internal Sprite MainSprite = null!, OutlineSprite = null!;
    }

    [Authored] List<UnitBackgroundDefinition> backgroundDefinitions = [];

    public int Count => backgroundDefinitions.Count;
    public Sprite GetMainSprite(int index) => backgroundDefinitions[index].MainSprite;
    public Sprite GetOutlineSprite(int index) => backgroundDefinitions[index].OutlineSprite;
}

/// <summary>A hero's colours: the main one for plates and cards, the darker one for trails and glows.</summary>
[AuthoredType]
public sealed class UnitColorDefinition
{
    [Authored] public string UnitId { get; private set; } = "";
    [Authored] public Color MainColor { get; private set; } = new(1, 0, 1);
    [Authored] public Color OutlineColor { get; private set; } = new(1, 0, 1);
}

public sealed class UnitColorDefinitions : ConfigAsset
{
    /// <summary>Magenta, so that a missing definition is obvious.</summary>
    public static readonly UnitColorDefinition DefaultColorDefinition = new();

    [Authored] List<UnitColorDefinition> colorDefinitions = [];

    public UnitColorDefinition GetDefinitionForUnit(string unitId)
    {
        if (colorDefinitions.Find(d => d.UnitId == unitId) is { } found) return found;
        CoreLogger.Warning(LoggerGame.Game_Ui, $"Can't find color definition for unit {unitId}", this);
        return DefaultColorDefinition;
    }
}
