namespace Quorvel.Data;

/// <summary>Something in the inventory that the player can use.</summary>
public abstract class UsableInventoryEntryDefinition(string definitionId) : GameDesignDefinition(definitionId);

/// <summary>An item that is used up for its rewards.</summary>
public sealed class InventoryItemDefinition(string definitionId) : UsableInventoryEntryDefinition(definitionId)
{
    public List<IReward> Rewards { get; set; } = [];

    /// <summary>What the item can be used on; an item without any is simply used.</summary>
    public List<IPossibleTarget> PossibleTargets { get; set; } = [];
}

/// <summary>A kind of thing on which an item can be used.</summary>
public interface IPossibleTarget;

/// <summary>The thing on which an item is used.</summary>
public interface ISelectedTarget
{
    PackedDto ConvertToNetworkObject();
}

/// <summary>A room or house of the castle.</summary>
public sealed record PossibleBuildingTarget(string BuildingType, string BuildingGroup) : IPossibleTarget;

/// <summary>Says whether something that the player has chosen is of a kind on which an item can be used.</summary>
public interface IPossibleTargetMatcher
{
    bool Matches(ISelectedTarget selectedTarget, IPossibleTarget possibleTarget);
}

/// <summary>Knows one kind of choice and one kind of target; asking it about others is an error.</summary>
public abstract class BasePossibleTargetMatcher<TSelected, TPossible> : IPossibleTargetMatcher
    where TSelected : ISelectedTarget where TPossible : IPossibleTarget
{
    public bool Matches(ISelectedTarget selectedTarget, IPossibleTarget possibleTarget) => Matches((TSelected)selectedTarget, (TPossible)possibleTarget);

    protected abstract bool Matches(TSelected selectedTarget, TPossible possibleTarget);
}
