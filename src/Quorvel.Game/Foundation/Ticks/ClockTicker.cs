using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ticks;

/// <summary>Ticks the <see cref="Clock"/> every frame: the clock itself doesn't depend on the engine.</summary>
sealed class ClockTicker(Clock clock) : ITickable
{
    public void Tick() => clock.Tick();
}
