namespace Quorvel.Engine;

/// <summary>An on/off switch. At most one switch of a group is on.</summary>
public class Toggle : Selectable, IPointerClick
{
    bool isOn;
    ToggleGroup? group;

    [Authored] public bool IsOn { get => isOn; set => Set(value, tell: IsCreated); }
    [Authored] public ToggleGroup? Group
    {
        get => group;
        set
        {
            if (IsActiveAndEnabled) group?.Toggles.Remove(this);
            group = value;
            if (IsActiveAndEnabled) Join();
        }
    }

    /// <summary>Shown while the toggle is on.</summary>
    [Authored] public Graphic? Mark { get; set; }

    [Authored] public ActionList<bool> OnValueChanged { get; private set; } = new();

    public void SetWithoutNotify(bool on) => Set(on, tell: false);

    void Set(bool on, bool tell)
    {
        if (isOn == on) return;
        if (IsActiveAndEnabled && group.IsAlive())
        {
            if (on) group!.SwitchOffOthers(this, tell);
            else if (!group!.AllowNone && !group.IsAnyOtherOn(this)) return;
        }
        Switch(on, tell);
    }

    internal void Switch(bool on, bool tell)
    {
        isOn = on;
        ShowMark();
        if (tell) OnValueChanged.Invoke(on);
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (IsActiveAndEnabled && IsInteractable()) IsOn = !IsOn;
    }

    void ShowMark()
    {
        if (Mark.IsAlive()) Mark!.Enabled = isOn;
    }

    void Join()
    {
        if (!group.IsAlive()) return;
        group!.Toggles.Add(this);
        if (isOn) group.SwitchOffOthers(this, tell: true);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Join();
        ShowMark();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        group?.Toggles.Remove(this);
    }
}

public sealed class ToggleGroup : Component
{
    internal List<Toggle> Toggles { get; } = [];

    /// <summary>Whether the toggle that is on may be switched off.</summary>
    [Authored] public bool AllowNone { get; set; }

    public bool IsAnyOn => IsAnyOtherOn(null);

    internal bool IsAnyOtherOn(Toggle? than)
    {
        foreach (var t in Toggles)
            if (t != than && t.IsOn) return true;
        return false;
    }

    internal void SwitchOffOthers(Toggle than, bool tell)
    {
        for (int i = 0; i < Toggles.Count; i++)
            if (Toggles[i] != than && Toggles[i].IsOn) Toggles[i].Switch(false, tell);
    }
}
