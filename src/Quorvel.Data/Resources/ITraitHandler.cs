namespace Quorvel.Data;

/// <summary>Lets a trait modify the changes to its resource.</summary>
public interface ITraitHandler
{
    Type HandledTraitType { get; }

    Type TraitDataType { get; }

    /// <summary>The initial data for a resource that has none yet, or null.</summary>
    ITraitData? InitializeData();

    /// <summary>Returns the change that replaces <paramref name="amount"/>, or null to keep it.</summary>
    /// <param name="entry">The resource before the change.</param>
    long? AmountChange(ITrait trait, ITraitData? traitData, ResourceVO entry, long amount);
}

public abstract class BaseTraitHandler<TTrait, TData> : ITraitHandler
    where TTrait : class, ITrait
    where TData : class, ITraitData
{
    public Type HandledTraitType => typeof(TTrait);

    public Type TraitDataType => typeof(TData);

    public virtual ITraitData? InitializeData() => null;

    public long? AmountChange(ITrait trait, ITraitData? traitData, ResourceVO entry, long amount) =>
        AmountChange((TTrait)trait, (TData?)traitData, entry, amount);

    protected virtual long? AmountChange(TTrait trait, TData? traitData, ResourceVO entry, long amount) => null;
}
