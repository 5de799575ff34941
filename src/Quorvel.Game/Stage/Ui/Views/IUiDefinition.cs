namespace Quorvel.Ui;

/// <summary>Identifies a view. Definitions are compared by reference.</summary>
public interface IUiDefinition
{
    OpenBehaviour OpenBehaviour { get; }
}

/// <summary>What happens when a view is requested again while it is open.</summary>
public enum OpenBehaviour
{
    /// <summary>The view stays open and shows the latest data.</summary>
    Modal = 0,

    /// <summary>Requests are shown one after the other.</summary>
    Queued = 1,

    /// <summary>Each request opens its own copy of the view.</summary>
    Stacked = 2,
}

/// <summary>Data that is passed to a view when it opens.</summary>
public interface IUiData;

/// <summary>Data that belongs to a specific view and can open it.</summary>
public interface IUiData<TSelf> : IUiData where TSelf : class, IUiData<TSelf>
{
    static abstract AssetReferenceUiDefinition View { get; }

    /// <summary>Sample data, which the gallery shows.</summary>
    static abstract TSelf Sample { get; }
}
