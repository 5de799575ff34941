namespace Quorvel.Data;

/// <summary>Lets a trait have its say when a resource changes.</summary>
public interface ITraitHandler
{
    Type HandledTraitType { get; }

    Type TraitDataType { get; }

    /// <summary>Fresh data for a resource that has none yet, or nothing.</summary>
    ITraitData? InitializeData();

    /// <summary>The change to make in place of <paramref name="amount"/>, or nothing to keep it.</summary>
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
