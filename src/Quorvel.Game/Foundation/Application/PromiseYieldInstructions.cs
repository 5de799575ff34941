using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>What a routine under a promise may yield, besides what the engine knows: its own events, waits and failures.</summary>
public interface IPromiseCustomYieldInstruction;

public abstract class PromiseCustomYieldInstruction : IPromiseCustomYieldInstruction
{
    public abstract bool IsDone { get; }
}

/// <summary>Yielded by a routine, it ends the promise.</summary>
public sealed class PromiseFailureYieldInstruction(string error, Exception? originalException = null) : PromiseCustomYieldInstruction
{
    public string Error { get; } = error;
    public Exception? OriginalException { get; } = originalException;
    public override bool IsDone => true;
}

sealed class PromiseEngineAsyncOperationWrapper(AsyncOp asyncOperation) : PromiseCustomYieldInstruction
{
    public override bool IsDone => asyncOperation.IsDone;
}

sealed class PromiseEngineCustomYieldinstructionWrapper(IWaitable instruction) : PromiseCustomYieldInstruction
{
    public override bool IsDone => !instruction.KeepWaiting;
}

/// <summary>For waits that only the engine can tell the end of.</summary>
sealed class PromiseEngineYieldinstructionWrapper : PromiseCustomYieldInstruction
{
    bool isDone;

    public PromiseEngineYieldinstructionWrapper(Component host, object instruction) => host.StartRoutine(NativeYield(instruction));

    public override bool IsDone => isDone;

    IEnumerator NativeYield(object instruction)
    {
        yield return instruction;
        isDone = true;
    }
}
