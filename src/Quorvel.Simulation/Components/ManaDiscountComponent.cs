using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Holds the discounts on a player's next unit. Each applies to the price left by the others.</summary>
public sealed class ManaDiscountComponent : EntityComponent
{
    static readonly ModifierTagSet Tags = new(ModifierTag.DeploymentDiscount);

    public ManaDiscountComponent()
    {
    }

    ManaDiscountComponent(ManaDiscountComponent source) : base(source)
    {
    }

    public override ModifierTagSet SupportedModifierTags => Tags;

    /// <summary>The remaining fraction of the price, 1 without discounts.</summary>
    public override Fix64 GetModifierValue(ModifierTag tag, string? group = null)
    {
        if (tag != ModifierTag.DeploymentDiscount)
            return Fix64.Zero;

        var share = Fix64.One;
        for (var i = 0; i < ModifierList.Count; i++)
        {
            var modifier = ModifierList[i];
            if ((group is null || modifier.Group == group) && TryGetValue(modifier, out var discount))
                share *= Fix64.One - discount;
        }

        return Fix64.Max(Fix64.Zero, share);
    }

    /// <summary>The price after all discounts, rounded up.</summary>
    public int GetModifiedValue(int cost, ModifierTag tag) => (int)Fix64.Ceiling(cost * GetModifierValue(tag));

    public override EntityComponent Copy() => new ManaDiscountComponent(this);
}
