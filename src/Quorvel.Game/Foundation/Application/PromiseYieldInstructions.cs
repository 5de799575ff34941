using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>An instruction that routines under a promise can yield in addition to the engine's own: an event, a wait or a failure.</summary>
public interface IPromiseCustomYieldInstruction;

public abstract class PromiseCustomYieldInstruction : IPromiseCustomYieldInstruction
{
    public abstract bool IsDone { get; }
}

/// <summary>Ends the promise with a failure when yielded.</summary>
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

/// <summary>Wraps yield instructions whose end only the engine can detect.</summary>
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
