using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>In which steps things are paid. Below 1 a step is a part of the whole price.</summary>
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
        /// <summary>An id.</summary>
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
