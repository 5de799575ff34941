using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Ui;

/// <summary>The scale and offset of each figure in its icon.</summary>
public sealed class AnimatedIconScaleDefinitions : ConfigAsset
{
    static readonly ScaleDefinition asDrawn = new();

    [AuthoredType("IconScale")]
    public sealed class ScaleDefinition
    {
        [Authored] public string DefinitionId { get; private set; } = "";
        [Authored] public float Scale { get; private set; } = 1;
        [Authored] public float OffsetLeft { get; private set; }
        [Authored] public float OffsetBottom { get; private set; }
        [Authored] public bool OverrideCameraScale { get; private set; }
        [Authored] public float OrthoCameraSize { get; private set; }
    }

    [Authored] public List<ScaleDefinition> Definitions { get; private set; } = [];

    public ScaleDefinition GetDefinition(string definitionId) => Definitions.Find(d => d.DefinitionId == definitionId) ?? asDrawn;
}

/// <summary>The look of each figure in icons. Figures that are not listed use the default one.</summary>
public sealed class AnimatedIconVisualizationDefinitions : ConfigAsset
{
    [AuthoredType("IconVisualization")]
    public sealed class AnimatedIconVisualizationDefinition
    {
        [Authored] public string DefinitionId { get; private set; } = "";
        [Authored] public VisualizationType Visualization { get; private set; }
    }

    [Authored] public List<AnimatedIconVisualizationDefinition> Definitions { get; private set; } = [];

    public VisualizationType GetVisualization(string definitionId) =>
        Definitions.Find(d => d.DefinitionId == definitionId)?.Visualization ?? VisualizationType.Default;
}
