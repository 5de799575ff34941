namespace Quorvel.Data;

/// <summary>Something in the inventory that the player can use.</summary>
public abstract class UsableInventoryEntryDefinition(string definitionId) : GameDesignDefinition(definitionId);

/// <summary>An item that is consumed for its rewards.</summary>
public sealed class InventoryItemDefinition(string definitionId) : UsableInventoryEntryDefinition(definitionId)
{
    public List<IReward> Rewards { get; set; } = [];

    /// <summary>The targets on which the item can be used. If empty, it needs no target.</summary>
    public List<IPossibleTarget> PossibleTargets { get; set; } = [];
}

/// <summary>A kind of target on which an item can be used.</summary>
public interface IPossibleTarget;

/// <summary>The target on which an item is used.</summary>
public interface ISelectedTarget
{
    PackedDto ConvertToNetworkObject();
}

/// <summary>A room or house of the castle.</summary>
public sealed record PossibleBuildingTarget(string BuildingType, string BuildingGroup) : IPossibleTarget;

/// <summary>Checks whether the selected target is of a kind on which an item can be used.</summary>
public interface IPossibleTargetMatcher
{
    bool Matches(ISelectedTarget selectedTarget, IPossibleTarget possibleTarget);
}

/// <summary>Supports one type of selection and one type of target; others throw.</summary>
public abstract class BasePossibleTargetMatcher<TSelected, TPossible> : IPossibleTargetMatcher
    where TSelected : ISelectedTarget where TPossible : IPossibleTarget
{
    public bool Matches(ISelectedTarget selectedTarget, IPossibleTarget possibleTarget) => Matches((TSelected)selectedTarget, (TPossible)possibleTarget);

    protected abstract bool Matches(TSelected selectedTarget, TPossible possibleTarget);
}
