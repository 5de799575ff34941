using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The steps in which resources are paid. A step below 1 is a fraction of the whole price.</summary>
public sealed class GenericItemPickerConfiguration : ConfigAsset
{
    [AuthoredType]
    public sealed class ResourceTypeIncrement
    {
        [Authored] public string ResourceType { get; private set; } = "";
        [Authored] public float Increment { get; private set; }
    }

    [AuthoredType]
    public sealed class ResourceIncrement
    {
        /// <summary>The id of a resource.</summary>
        [Authored] public string Resource { get; private set; } = "";
        [Authored] public float Increment { get; private set; }
    }

    [Authored] float defaultIncrement = 1;
    [Authored] List<ResourceTypeIncrement> resourceTypeIncrements = [];
    [Authored] List<ResourceIncrement> resourceIncrements = [];

    public float GetIncrementForResourceType(string resourceDefinitionId, string resourceType) =>
        resourceIncrements.Find(entry => entry.Resource == resourceDefinitionId)?.Increment
        ?? resourceTypeIncrements.Find(entry => entry.ResourceType == resourceType)?.Increment
        ?? defaultIncrement;
}
