using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>What one system remembers from tick to tick. The battle's state makes it on first use and copies it with itself.</summary>
public abstract class SystemState : ICopyable<SystemState>
{
    /// <summary>Independent of this one in everything that changes.</summary>
    public abstract SystemState Copy();

    /// <summary>The end of a tick: forgets what lasts for one tick only.</summary>
    public virtual void OnFrameComplete()
    {
    }
}
