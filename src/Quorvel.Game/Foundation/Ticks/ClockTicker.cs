using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ticks;

/// <summary>The clock knows no engine; here it gets its frames.</summary>
sealed class ClockTicker(Clock clock) : ITickable
{
    public void Tick() => clock.Tick();
}
