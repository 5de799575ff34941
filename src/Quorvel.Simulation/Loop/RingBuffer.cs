using System.Globalization;

namespace Quorvel.Simulation;

/// <summary>The latest frames of a battle, so that late actions can still be executed in their own tick.</summary>
public sealed class RingBuffer(uint maxRollbackTicks)
{
    readonly SimulationFrame?[] buffer = new SimulationFrame?[maxRollbackTicks];
    uint lastTick;

    public void Push(SimulationFrame frame)
    {
        lastTick = frame.Tick;
        buffer[frame.Tick % maxRollbackTicks] = frame;
    }

    /// <summary>Null for a tick that was never pushed. Throws if the tick is too old or in the future.</summary>
    public SimulationFrame? Get(uint tick)
    {
        if (tick > lastTick)
        {
            throw new InvalidOperationException(string.Create(
                CultureInfo.InvariantCulture,
                $"Frame at tick {tick} is newer than the latest tick in the buffer ({lastTick})!"));
        }

        if (lastTick - tick >= maxRollbackTicks)
        {
            throw new InvalidOperationException(string.Create(
                CultureInfo.InvariantCulture,
                $"Frame at tick {tick} is too old (oldest available: {lastTick - maxRollbackTicks + 1}, "
                + $"Tick age: {TickUtils.TicksToSeconds(lastTick - tick)}s, Max Age: {TickUtils.TicksToSeconds(maxRollbackTicks)}s)."));
        }

        return buffer[tick % maxRollbackTicks];
    }
}
