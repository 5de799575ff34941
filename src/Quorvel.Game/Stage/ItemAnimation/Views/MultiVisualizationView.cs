using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>An entity with several looks, one of which is shown, such as a hero before and after its ascension.</summary>
public class MultiVisualizationView : Component, IAfterAuthored
{
    public const string DefaultVisualization = "default";

    /// <summary>Its tree must contain a <see cref="PlayContainerByDict"/>, which plays the look of the same name.</summary>
    [Authored] public ItemAnimationContainer ItemAnimationContainer { get; private set; } = null!;

    // A dictionary, authored as two parallel lists.
    [Authored] public List<string> VisualizationNames { get; private set; } = [];
    [Authored] public List<VisualizationView> VisualizationViews { get; private set; } = [];

    string currentName = "";

    public VisualizationView? CurrentVisualization { get; private set; }
    public ItemAnimationContainer? CurrentItemAnimationContainer => CurrentVisualization?.ItemAnimationContainer;
    public Animator? CurrentAnimator => CurrentVisualization?.Animator;

    /// <exception cref="KeyNotFoundException">There is no look of that name.</exception>
    public string CurrentVisualizationName
    {
        get => currentName;
        set
        {
            if (value != currentName) SetVisualization(value);
        }
    }

    public Dictionary<string, VisualizationView> Dictionary
    {
        get => field ??= ItemAnimationUtils.KVListsToDict(VisualizationNames, VisualizationViews);
        set
        {
            field = value;
            ItemAnimationUtils.DictToKVLists(value, VisualizationNames, VisualizationViews);
        }
    }

    /// <summary>Creates the dictionary right after loading, so that mismatched lists are reported before the entity appears.</summary>
    void IAfterAuthored.OnAuthored() => _ = Dictionary;

    public bool HasVisualization(string name) => Dictionary.ContainsKey(name);

    protected override void OnCreated() => SetDefaultVisualization();

    public void SetDefaultVisualization()
    {
        if (HasVisualization(DefaultVisualization)) SetVisualization(DefaultVisualization);
        else if (VisualizationNames.Count > 0) SetVisualization(VisualizationNames[0]);
        else Diagnostics.Error($"'{Name}' has no visualizations", Owner);
    }

    public void SetVisualization(string name)
    {
        CurrentVisualization = Dictionary[name];
        currentName = name;
        ItemAnimationContainer.Animation.GetFirst<PlayContainerByDict>()!.ChildContainer = name;
    }

    // These settings apply to all looks, because the entity may switch between them at any time.

    public void SetShootInterval(float interval)
    {
        foreach (var v in VisualizationViews) v.SetShootInterval(interval);
    }

    public void MoveToTop(ref int currentTop)
    {
        foreach (var v in VisualizationViews) v.MoveToTop(ref currentTop);
    }

    public void SetSortingLayer(string layerName)
    {
        foreach (var v in VisualizationViews) v.SetSortingLayer(layerName);
    }

    public void SetSpriteMaterial(Material? material)
    {
        foreach (var v in VisualizationViews) v.SetSpriteMaterial(material);
    }
}
