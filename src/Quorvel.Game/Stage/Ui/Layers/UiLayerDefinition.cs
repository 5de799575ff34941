using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A layer on which views are opened. Larger ordinals lie further back.</summary>
public sealed class UiLayerDefinition
{
    public UiLayerDefinition(
        string name, int ordinal, Vector2 referenceResolution, float matchWidthOrHeight,
        CanvasMode renderMode, ScreenMatchMode screenMatchMode, ExtendedCanvasScaler.SourceMode scalingSourceMode)
    {
        if (renderMode == CanvasMode.World)
            throw new ArgumentException("RenderMode.WorldSpace is not allowed for UiLayer");
        if (ordinal < 0)
            throw new ArgumentException("Ordinals smaller than zero are not allowed");

        Name = name;
        Ordinal = ordinal;
        ReferenceResolution = referenceResolution;
        MatchWidthOrHeight = matchWidthOrHeight;
        RenderMode = renderMode;
        ScreenMatchMode = screenMatchMode;
        ScalingSourceMode = scalingSourceMode;
    }

    public string Name { get; }
    public int Ordinal { get; }
    public Vector2 ReferenceResolution { get; }
    public float MatchWidthOrHeight { get; }
    public CanvasMode RenderMode { get; }
    public ScreenMatchMode ScreenMatchMode { get; }
    public ExtendedCanvasScaler.SourceMode ScalingSourceMode { get; }

    public override string ToString() => Name;
}
