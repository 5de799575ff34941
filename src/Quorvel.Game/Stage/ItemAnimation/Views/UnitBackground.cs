using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>The plate under a hero: its shape tells the merge rank, its colour the hero.</summary>
public sealed class UnitBackground : Component
{
    [Authored] UnitBackgroundDefinitions unitBackgroundDefinitions = null!;
    [Authored] UnitColorDefinitions unitColorDefinitions = null!;
    [Authored] SpriteRenderer mainRenderer = null!, outlineRenderer = null!;

    /// <param name="mergeRank">From 1 on; what lies beyond the table shows its nearest end.</param>
    public void SetMergeRank(int mergeRank, string unitId)
    {
        int index = Math.Clamp(mergeRank - 1, 0, unitBackgroundDefinitions.Count - 1);
        mainRenderer.Sprite = unitBackgroundDefinitions.GetMainSprite(index);
        outlineRenderer.Sprite = unitBackgroundDefinitions.GetOutlineSprite(index);
        // The outline carries its own colours: it is the same for all.
        mainRenderer.Color = unitColorDefinitions.GetDefinitionForUnit(unitId).MainColor;
    }

    public void SetBackgroundActive(bool active) => mainRenderer.Owner.SetActive(active);

    public void SetSpriteMaterial(Material? material) => (mainRenderer.SharedMaterial, outlineRenderer.SharedMaterial) = (material, material);
    public void SetSortingLayer(string name) => (mainRenderer.SortingLayer, outlineRenderer.SortingLayer) = (name, name);
}

/// <summary>The plates of all merge ranks, from the first on.</summary>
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

/// <summary>The colours of one hero: plates and cards take the main one, trails and glows its dark partner.</summary>
[AuthoredType]
public sealed class UnitColorDefinition
{
    [Authored] public string UnitId { get; private set; } = "";
    [Authored] public Color MainColor { get; private set; } = new(1, 0, 1);
    [Authored] public Color OutlineColor { get; private set; } = new(1, 0, 1);
}

public sealed class UnitColorDefinitions : ConfigAsset
{
    /// <summary>Nobody overlooks it.</summary>
    public static readonly UnitColorDefinition DefaultColorDefinition = new();

    [Authored] List<UnitColorDefinition> colorDefinitions = [];

    public UnitColorDefinition GetDefinitionForUnit(string unitId)
    {
        if (colorDefinitions.Find(d => d.UnitId == unitId) is { } found) return found;
        CoreLogger.Warning(LoggerGame.Game_Ui, $"Can't find color definition for unit {unitId}", this);
        return DefaultColorDefinition;
    }
}
