namespace Quorvel.Engine;

public enum AssetStatus { None, Succeeded, Failed }

/// <summary>Refers to a load. Copies of the handle share it.</summary>
public readonly struct AssetHandle : IWaitable, IEquatable<AssetHandle>
{
    internal const string CannotUnsubscribe = "Handlers cannot be removed; the event is raised once and then drops them.";

    internal readonly AssetOperation? Operation;

    internal AssetHandle(AssetOperation operation) => Operation = operation;

    /// <summary>False once the handle has been released, or its asset has been unloaded.</summary>
    public bool IsValid => Operation is { IsReleased: false, Asset: null or { IsDropped: false } };
    public bool IsDone => Operation is null or { IsDone: true };
    public AssetStatus Status =>
        Operation is not { IsDone: true } ? AssetStatus.None : Error == null ? AssetStatus.Succeeded : AssetStatus.Failed;
    public object? Result => IsValid ? Operation!.Result : null;
    public Exception? Error => Operation?.Error;

    /// <summary>Called immediately if the load is already done.</summary>
    public event Action<AssetHandle>? Completed
    {
        add
        {
            if (Operation == null || value == null) return;
            var self = this;
            Operation.Completed += _ => value(self);
        }
        remove => throw new NotSupportedException(CannotUnsubscribe);
    }

    public AssetHandle<T> As<T>() where T : class => new(this);

    bool IWaitable.KeepWaiting => !IsDone;
    public bool Equals(AssetHandle other) => Operation == other.Operation;
    public override bool Equals(object? other) => other is AssetHandle h && Equals(h);
    public override int GetHashCode() => Operation?.GetHashCode() ?? 0;
}

/// <inheritdoc cref="AssetHandle"/>
public readonly struct AssetHandle<T> : IWaitable where T : class
{
    readonly AssetHandle handle;

    internal AssetHandle(AssetHandle handle) => this.handle = handle;

    public bool IsValid => handle.IsValid;
    public bool IsDone => handle.IsDone;
    public AssetStatus Status => handle.Status;
    public T? Result => handle.Result as T;
    public Exception? Error => handle.Error;

    public event Action<AssetHandle<T>>? Completed
    {
        add => handle.Completed += value == null ? null : h => value(h.As<T>());
        remove => throw new NotSupportedException(AssetHandle.CannotUnsubscribe);
    }

    bool IWaitable.KeepWaiting => !IsDone;
    public static implicit operator AssetHandle(AssetHandle<T> h) => h.handle;
}

/// <summary>The load that handles refer to.</summary>
sealed class AssetOperation : AsyncOp
{
    internal Asset? Asset { get; init; }
    internal int AskedIn { get; } = Time.Frame;
    internal object? Result { get; set; }
    internal bool IsReleased { get; set; }
}
