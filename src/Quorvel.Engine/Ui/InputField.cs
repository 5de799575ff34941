using System.Numerics;

namespace Quorvel.Engine;

public enum ContentType { Standard = 0, Password = 7 }

/// <summary>A single-line text field.</summary>
public class InputField : Selectable, IPointerClick, IInitializeDrag, IDrag
{
    const char Dot = '•';

    string text = "";
    int caret, anchor;
    CaretGraphic? mark;
    float labelX = float.NaN;

    /// <summary>The field that receives keyboard input.</summary>
    public static InputField? Focused { get; private set; }

    [Authored] public Text? Label { get; set; }

    /// <summary>Shown while the text is empty.</summary>
    [Authored] public Graphic? Placeholder { get; set; }
    [Authored] public ContentType ContentType { get; set; }

    /// <summary>The maximum length in UTF-16 code units; 0 for no limit.</summary>
    [Authored] public int CharacterLimit { get; set; }
    [Authored] public ActionList<string> OnValueChanged { get; private set; } = new();
    [Authored] public ActionList<string> OnSubmit { get; private set; } = new();

    /// <summary>Raised when typed or pasted text exceeds the character limit.</summary>
    [Authored] public ActionList OnFull { get; private set; } = new();

    [Authored] public string Text
    {
        get => text;
        set
        {
            value = Fit(value ?? "", 0);
            (caret, anchor) = (value.Length, value.Length);
            Change(value, tell: IsCreated);
        }
    }

    public bool IsFocused => Focused == this;

    public void SetWithoutNotify(string value)
    {
        value = Fit(value, 0);
        (caret, anchor) = (value.Length, value.Length);
        Change(value, tell: false);
    }

    public void Focus()
    {
        if (!IsActiveAndEnabled || !IsInteractable() || IsFocused) return;
        PointerSystem.Select(Owner);
        Focused?.Leave();
        Focused = this;
        (anchor, caret) = (text.Length, text.Length);
        RefreshDisplay();
    }

    void Leave()
    {
        if (!IsFocused) return;
        Focused = null;
        anchor = caret;
        RefreshDisplay();
    }

    /// <summary>Must be called after changing <see cref="ContentType"/>.</summary>
    public void RefreshDisplay()
    {
        if (Placeholder.IsAlive()) Placeholder!.Enabled = text.Length == 0;
        if (Label.Alive() is not { } label) return;
        label.RichText = label.Wrap = false;
        label.Content = ContentType == ContentType.Password ? new(Dot, CharactersBefore(text.Length)) : text;
        if (IsFocused && !mark.IsAlive()) mark = CaretGraphic.On(label);
        if (!mark.IsAlive()) return;
        mark!.Owner.SetActive(IsFocused);
        mark!.Show(label.PenBefore(CharactersBefore(anchor)), label.PenBefore(CharactersBefore(caret)), label.Size);
        ShowCaret(label, mark.CaretX);
    }

    /// <summary>Scrolls a text that is wider than its window, so that the caret stays visible.</summary>
    void ShowCaret(Text label, float x)
    {
        if (label.Transform.Parent is not RectTransform window) return;
        var (rect, at) = (label.Rect, label.Rect.AnchoredPosition);
        if (float.IsNaN(labelX)) labelX = at.X;
        float inWindow = rect.LocalPosition.X + x, move = 0;
        if (inWindow > window.Rect.XMax) move = window.Rect.XMax - inWindow;
        else if (at.X < labelX) move = Math.Clamp(window.Rect.X - inWindow, 0, labelX - at.X);
        if (!IsFocused || text.Length == 0) move = labelX - at.X;
        rect.AnchoredPosition = at with { X = at.X + move };
    }

    int CharactersBefore(int index)
    {
        int n = 0;
        foreach (char c in text.AsSpan(0, index))
            if (!char.IsLowSurrogate(c)) n++;
        return n;
    }

    internal void Take(in InputEvent e)
    {
        if (!IsActiveAndEnabled || !IsInteractable()) { Leave(); return; }
        if (e.Kind == InputKind.Character)
        {
            if (e.Code >= ' ' && e.Code != 127) Insert(char.ConvertFromUtf32(e.Code));
            return;
        }
        var (from, to) = (Math.Min(caret, anchor), Math.Max(caret, anchor));
        var clipboard = GameLoop.Host.Clipboard;
        switch ((EditKey)e.Code)
        {
            case EditKey.Backspace:
                if (from == to) anchor = Beside(caret, -1);
                Insert("");
                break;
            case EditKey.Delete:
                if (from == to) anchor = Beside(caret, 1);
                Insert("");
                break;
            case EditKey.Left: MoveTo(from < to ? from : Beside(caret, -1)); break;
            case EditKey.Right: MoveTo(from < to ? to : Beside(caret, 1)); break;
            case EditKey.Home: MoveTo(0); break;
            case EditKey.End: MoveTo(text.Length); break;
            case EditKey.SelectAll:
                (anchor, caret) = (0, text.Length);
                RefreshDisplay();
                break;
            case EditKey.Copy or EditKey.Cut when from < to && ContentType != ContentType.Password:
                clipboard.Text = text[from..to];
                if ((EditKey)e.Code == EditKey.Cut) Insert("");
                break;
            case EditKey.Paste: Insert(clipboard.Text); break;
            case EditKey.Enter:
                Leave();
                OnSubmit.Invoke(text);
                break;
        }
    }

    int Beside(int index, int way)
    {
        int next = Math.Clamp(index + way, 0, text.Length);
        return next > 0 && next < text.Length && char.IsLowSurrogate(text[next]) ? next + way : next;
    }

    void MoveTo(int index)
    {
        caret = anchor = index;
        RefreshDisplay();
    }

    /// <summary>Replaces the selection.</summary>
    void Insert(string more)
    {
        var (from, to) = (Math.Min(caret, anchor), Math.Max(caret, anchor));
        int wanted = more.ReplaceLineEndings(" ").Length;
        more = Fit(more, text.Length - (to - from));
        if (more.Length < wanted) OnFull.Invoke();
        caret = anchor = from + more.Length;
        Change(string.Concat(text.AsSpan(0, from), more, text.AsSpan(to)), tell: true);
    }

    /// <summary>Replaces line breaks with spaces and truncates the text to the limit, without splitting surrogate pairs.</summary>
    string Fit(string more, int besides)
    {
        more = more.ReplaceLineEndings(" ");
        int room = CharacterLimit > 0 ? Math.Max(0, CharacterLimit - besides) : int.MaxValue;
        if (more.Length <= room) return more;
        return more[..(room > 0 && char.IsHighSurrogate(more[room - 1]) ? room - 1 : room)];
    }

    void Change(string to, bool tell)
    {
        bool changes = to != text;
        text = to;
        RefreshDisplay();
        if (changes && tell) OnValueChanged.Invoke(text);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (IsFocused) MoveTo(IndexAt(e));
    }

    public virtual void OnPointerClick(PointerEvent e) => Focus();
    public void OnInitializeDrag(PointerEvent e) { }

    /// <summary>Extends the selection.</summary>
    public void OnDrag(PointerEvent e)
    {
        if (!IsFocused) return;
        caret = IndexAt(e);
        RefreshDisplay();
    }

    int IndexAt(PointerEvent e)
    {
        if (Label.Alive() is not { Canvas: { } canvas } label || !canvas.TryGetWorldPoint(e.Position, out var world)) return caret;
        float x = label.Transform.InverseTransformPoint(world).X;
        int best = 0;
        for (int i = 0, n = 0; i <= text.Length; i = i == text.Length ? i + 1 : Beside(i, 1), n++)
            if (MathF.Abs(label.PenBefore(n) - x) < MathF.Abs(label.PenBefore(CharactersBefore(best)) - x)) best = i;
        return best;
    }

    public override void OnDeselect(PointerEvent e) => Leave();

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        RefreshDisplay();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        if (IsFocused) Focused = null;
    }

    [OnEngineStart]
    internal static void Reset() => Focused = null;
}

/// <summary>The caret, and the highlight behind the selection.</summary>
sealed class CaretGraphic : Graphic
{
    const float Blink = 0.5f, Width = 3;
    static readonly Color selection = new(0.4f, 0.65f, 1, 0.5f);

    float from, to, height;
    double shownAt;

    internal float CaretX => to;

    internal static CaretGraphic On(Text label)
    {
        var o = new SceneObject("Caret", asRect: true) { Layer = label.Owner.Layer };
        o.Transform.SetParent(label.Transform, false);
        var (r, pivot) = (o.Rect!, label.Rect.Pivot);
        // Covers the label and has the same pivot, so both share their coordinates.
        (r.AnchorMin, r.AnchorMax, r.Pivot) = (default, Vector2.One, pivot);
        var c = o.Add<CaretGraphic>();
        c.RaycastTarget = false;
        return c;
    }

    internal void Show(float anchor, float caret, float size)
    {
        (from, to, height, shownAt) = (anchor, caret, size, Time.UnscaledNow);
        MarkMeshDirty();
    }

    protected override void BuildMesh(MeshBuffer b)
    {
        float bottom = Rect.Rect.Center.Y - height / 2;
        if (from != to) b.AddQuad(new(MathF.Min(from, to), bottom, MathF.Abs(to - from), height), default, selection);
        if ((int)((Time.UnscaledNow - shownAt) / Blink) % 2 == 0) b.AddQuad(new(to - Width / 2, bottom, Width, height), default, Find<Text>(Search.Parents)?.Color ?? Color.Black);
    }

    protected internal override void OnUpdate(float dt)
    {
        double age = Time.UnscaledNow - shownAt;
        if ((int)(age / Blink) != (int)((age - Time.UnscaledDelta) / Blink)) MarkMeshDirty();
    }
}
