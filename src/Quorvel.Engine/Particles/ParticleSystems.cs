namespace Quorvel.Engine;

static class ParticleSystems
{
    internal static void Step(float dt) { }
}
