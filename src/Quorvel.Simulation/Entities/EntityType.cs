namespace Quorvel.Simulation;

/// <summary>The types of entities. <see cref="Any"/> and <see cref="ToBeDestroyed"/> are only used in queries.</summary>
public enum EntityType
{
    Player = 0,
    Unit = 1,
    Monster = 2,
    Projectile = 3,
    Hero = 4,
    Any = 5,
    PathEffect = 6,
    ToBeDestroyed = 7,
}
