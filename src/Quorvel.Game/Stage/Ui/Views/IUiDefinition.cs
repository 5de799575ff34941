namespace Quorvel.Ui;

/// <summary>Stands for one view. Two are the same only if they are the same object.</summary>
public interface IUiDefinition
{
    OpenBehaviour OpenBehaviour { get; }
}

/// <summary>What happens when a view is asked for again while it is still shown.</summary>
public enum OpenBehaviour
{
    /// <summary>The view stays, and shows the latest data.</summary>
    Modal = 0,

    /// <summary>The requests wait for each other.</summary>
    Queued = 1,

    /// <summary>Each request gets a copy of its own.</summary>
    Stacked = 2,
}

/// <summary>What a view is told when it opens.</summary>
public interface IUiData;

/// <summary>Data that belong to one view, and open it.</summary>
public interface IUiData<TSelf> : IUiData where TSelf : class, IUiData<TSelf>
{
    static abstract AssetReferenceUiDefinition View { get; }

    /// <summary>What the gallery shows in it.</summary>
    static abstract TSelf Sample { get; }
}
