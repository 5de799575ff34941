using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>A target that adds up the amounts of arriving items.</summary>
public abstract class AbstractTargetItemCounting : TargetItem
{
    const long Unbounded = -1;

    [Authored] bool setStartAmountOnEnable = true;
    [Authored] long startAmount, maxAmount = Unbounded;
    long amount;

    /// <summary>Whether the counter has been enabled, or given an amount, before.</summary>
    protected bool IsInitialized { get; set; }

    public Action<AbstractTargetItemCounting>? OnMaxReachedFn { get; set; }

    public long StartAmount { get => startAmount; set => Change(ref startAmount, value); }
    public long Amount { get => amount; set => Change(ref amount, value); }

    /// <summary>-1 for no maximum, in which case every arrival counts as reaching it.</summary>
    public long MaxAmount { get => maxAmount; set => Change(ref maxAmount, value); }

    public virtual float NormalizedAmount => maxAmount switch
    {
        Unbounded => 1,
        0 => throw new DivideByZeroException("Max amount cannot be 0"),
        _ => (float)amount / maxAmount
    };

    public virtual void SetAmount(long newAmount, long newMaxAmount)
    {
        (amount, maxAmount) = (newAmount, newMaxAmount);
        OnAmountChanged();
    }

    protected virtual void OnAmountChanged() { }
    protected virtual void OnMaxReached() { }

    public override void OnItemArrived(AbstractItemAnimationContainer source)
    {
        base.OnItemArrived(source);
        amount += source.OptionalAmount;
        if (NormalizedAmount >= 1)
        {
            OnMaxReached();
            OnMaxReachedFn?.Invoke(this);
        }
        OnAmountChanged();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!IsInitialized || setStartAmountOnEnable) amount = startAmount;
        IsInitialized = true;
        OnAmountChanged();
    }

    void Change(ref long what, long to)
    {
        what = to;
        OnAmountChanged();
    }
}
