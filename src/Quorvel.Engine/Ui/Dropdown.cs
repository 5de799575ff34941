namespace Quorvel.Engine;

/// <summary>Lets the player choose one of several texts from a list that opens on a click.</summary>
public class Dropdown : Selectable, IPointerClick
{
    readonly List<SceneObject> items = [];
    int value;

    [Authored] public List<string> Options { get; set; } = [];
    [Authored] public Text? Label { get; set; }

    /// <summary>Contains the entries. Inactive while the dropdown is closed.</summary>
    [Authored] public RectTransform? List { get; set; }

    /// <summary>The entry that is cloned for each option: a button with a text, inside the list.</summary>
    [Authored] public Button? Item { get; set; }

    [Authored] public ActionList<int> OnValueChanged { get; private set; } = new();

    /// <summary>The index of the chosen option.</summary>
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

    /// <summary>Must be called after changing <see cref="Options"/>.</summary>
    public void RefreshDisplay()
    {
        if (Label.IsAlive()) Label!.Content = Options.ElementAtOrDefault(value) ?? "";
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

    protected internal override void OnLateUpdate(float dt)
    {
        base.OnLateUpdate(dt);
        // Closes when something else is pressed. Pressing an entry selects the entry, but the list has to stay open for the click.
        if (items.Count > 0 && !(PointerSystem.Selected.Alive() is { } o && (o == Owner || o.Transform.IsBelow(List!)))) Fold();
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
