namespace Quorvel.Engine;

/// <summary>One of several texts, chosen from a list that unfolds.</summary>
public class Dropdown : Selectable, IPointerClick
{
    readonly List<SceneObject> items = [];
    int value;

    [Authored] public List<string> Options { get; set; } = [];
    [Authored] public Text? Label { get; set; }

    /// <summary>Holds the entries; switched off while it is folded.</summary>
    [Authored] public RectTransform? List { get; set; }

    /// <summary>The entry that all others are copies of: a button with a text, below the list.</summary>
    [Authored] public Button? Item { get; set; }

    [Authored] public ActionList<int> OnValueChanged { get; private set; } = new();

    /// <summary>Index of the option.</summary>
    [Authored] public int Value
    {
        get => value;
        set
        {
            if (Options.Count > 0) value = Math.Clamp(value, 0, Options.Count - 1);
            if (this.value == value) return;
            this.value = value;
            RefreshDisplay();
            if (IsCreated) OnValueChanged.Invoke(value);
        }
    }

    /// <summary>After a change of <see cref="Options"/>.</summary>
    public void RefreshDisplay()
    {
        if (Label.IsAlive()) Label!.Content = value < Options.Count ? Options[value] : "";
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!IsInteractable() || !List.IsAlive()) return;
        if (List!.Owner.ActiveSelf) Fold();
        else Unfold();
    }

    void Unfold()
    {
        if (!Item.IsAlive()) return;
        Item!.Owner.SetActive(false);
        for (int i = 0; i < Options.Count; i++)
        {
            int index = i;
            var item = Item.Owner.Clone(Item.Transform.Parent);
            if (item.Find<Text>(inactive: true) is { } text) text.Content = Options[i];
            item.Get<Button>()!.OnClick.Add(() =>
            {
                Fold();
                Value = index;
            });
            item.SetActive(true);
            items.Add(item);
        }
        List!.Owner.SetActive(true);
    }

    void Fold()
    {
        if (List.IsAlive()) List!.Owner.SetActive(false);
        foreach (var i in items) EngineObject.Destroy(i);
        items.Clear();
    }

    public override void OnDeselect(PointerEvent e)
    {
        // A press on an entry must find it unfolded still.
        if (PointerSystem.Selected is { } o && List.IsAlive() && o.Transform.IsBelow(List!)) return;
        Fold();
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (List.IsAlive()) List!.Owner.SetActive(false);
        RefreshDisplay();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Fold();
    }
}
