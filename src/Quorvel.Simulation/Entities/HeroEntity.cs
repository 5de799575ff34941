using Quorvel.Core;

namespace Quorvel.Simulation;

public interface IReadOnlyHeroEntity : IReadOnlyEntity
{
    Fix64 Morale { get; }

    /// <summary>The morale required for the hero's ability.</summary>
    Fix64 MaxMorale { get; }
}

/// <summary>A player's hero, whose morale grows every tick.</summary>
public sealed class HeroEntity : Entity<EntityData>, IReadOnlyHeroEntity
{
    public HeroEntity(EntityData entityData, HeroData heroData) : base(entityData)
    {
        var morale = new MoraleComponent(heroData.InitialMorale, heroData.MaxMorale);
        morale.AddModifierIfApplicable(new ValueModifier<Fix64>(CreatedAt, EntityId, ModifierTag.Morale, heroData.MoraleRate));
        BeginWith(morale);
    }

    HeroEntity(HeroEntity source) : base(source)
    {
    }

    public override EntityType EntityType => EntityType.Hero;

    public Fix64 Morale => GetComponent<MoraleComponent>()!.Value;
    public Fix64 MaxMorale => GetComponent<MoraleComponent>()!.MaxValue;

    public override IEntity Copy() => new HeroEntity(this);
}
