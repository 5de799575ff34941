namespace Quorvel.Ui;

public sealed record UiServiceSettings
{
    /// <summary>The settings of the game.</summary>
    public static readonly UiServiceSettings Default = new() { StartPlaneDistance = 5, PlaneDistanceBetweenLayerOrdinals = 10 };

    public float StartPlaneDistance { get; init; } = 1;
    public float PlaneDistanceBetweenLayerOrdinals { get; init; } = 1;

    /// <summary>The number of sorting orders reserved for each layer's views.</summary>
    public int MaxAmountOfChildrenPerLayer { get; init; } = 100;
    public bool AssignCanvasSortingOrder { get; init; } = true;

    public int BaseSortingOrderOf(UiLayerDefinition layer) => AssignCanvasSortingOrder ? -MaxAmountOfChildrenPerLayer * layer.Ordinal : 0;
    public float PlaneDistanceOf(UiLayerDefinition layer) => StartPlaneDistance + PlaneDistanceBetweenLayerOrdinals * (layer.Ordinal + 1);
}
