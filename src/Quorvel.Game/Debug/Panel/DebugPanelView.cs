using System.Numerics;
using Quorvel.Battle;
using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>Draws the debug panel: the menu on the left, the open page beside it, and the pinned entries above or, while the panel is closed, at the edge of the game.</summary>
sealed class DebugPanelView : Component
{
    const int Columns = 3;
    const float PageWidth = 748, CellHeight = 92, RowHeight = 84, Gap = 10, HeadingHeight = 58, MenuHeight = 78, PinWidth = 228, StripHeight = 104, LongestStrip = 980;

    /// <summary>Entries that differ only in their last word share a row if there are at least this many.</summary>
    const int SmallestFamily = 3;

    const float SecondsBetweenFigures = 0.5f;

    internal static readonly Color
        Plain = Hex("#7A4A34"), Chosen = Hex("#FBB62F"), Golden = Hex("#A2682A"), Dark = Hex("#4A2A1E"),
        On = Hex("#B4F06A"), Off = Hex("#2E160D"), Failed = Hex("#FF8B70"), Done = Hex("#B4F06A"), Cream = Hex("#FFF3DC");

    [Inject] readonly DebugPanel panel = null!;

    [Authored] SceneObject window = null!;
    [Authored] DebugButton optionsTab = null!;
    [Authored] DebugButton infoTab = null!;
    [Authored] DebugButton pinPage = null!;
    [Authored] Toggle magicPin = null!;
    [Authored] InputField search = null!;
    [Authored] SceneObject clearSearch = null!;
    [Authored] Sprite pin = null!;
    [Authored] Text title = null!;
    [Authored] Text status = null!;
    [Authored] Text figures = null!;

    [Authored] RectTransform pinnedFrame = null!;
    [Authored] RectTransform body = null!;
    [Authored] float bodyTop;
    [Authored] float bodyTopBelowPins;

    [Authored] RectTransform menu = null!;
    [Authored] RectTransform page = null!;
    [Authored] RectTransform pins = null!;
    [Authored] RectTransform strip = null!;
    [Authored] RectTransform stripRows = null!;

    [Authored] SceneObject buttonTemplate = null!;
    [Authored] SceneObject menuTemplate = null!;
    [Authored] SceneObject fieldTemplate = null!;
    [Authored] SceneObject headingTemplate = null!;

    /// <summary>One per menu, in the same order.</summary>
    [Authored] Sprite[] menuIcons = [];

    Pool<DebugButton> buttons = null!, menus = null!, pinButtons = null!, stripButtons = null!;
    Pool<DebugField> fields = null!;
    Pool<Text> headings = null!;

    int drawnVersion = -1;
    bool showsInfo, isStripFolded;
    double figuresDueAt;

    static Color Hex(string text) => Color.TryParse(text, out var color) ? color : throw new FormatException(text);

    protected override void OnCreated()
    {
        // After a reload, the previous view still has the services of the previous game.
        Destroy(panel.View?.Owner);
        panel.View = this;
        Owner.KeepAcrossScenes();
        (buttons, fields, headings) = (new(buttonTemplate, page), new(fieldTemplate, page), new(headingTemplate, page));
        (menus, pinButtons, stripButtons) = (new(menuTemplate, menu), new(buttonTemplate, pins), new(buttonTemplate, stripRows));
        magicPin.OnValueChanged.Add(isOn => DebugMagicPinOptions.Instance.MagicPinEnabled = isOn);
        search.OnValueChanged.Add(_ => drawnVersion = -1);
        search.OnSubmit.Add(_ =>
        {
            if (Found().FirstOrDefault().Entry is { } best)
                panel.Run(best);
        });
    }

    protected override void OnDestroyed()
    {
        if (panel.View == this)
            panel.View = null;
    }

    [AuthoredAction] public void Hide() => panel.Hide();

    [AuthoredAction]
    public void ClearSearch() => search.Text = "";

    [AuthoredAction]
    public void FoldStrip()
    {
        isStripFolded = !isStripFolded;
        drawnVersion = -1;
    }

    protected override void OnUpdate(float dt)
    {
        // After a reload, the previous view still exists for a frame.
        if (panel.View != this)
            return;
        if (panel.IsVisible && Input.BackPressed)
        {
            panel.Hide();
            Input.ConsumeBack();
        }
        if (drawnVersion != panel.Version)
            Draw();
        if (!panel.IsVisible || Time.UnscaledNow < figuresDueAt)
            return;
        figuresDueAt = Time.UnscaledNow + SecondsBetweenFigures;
        string tick = Scenes.Active.Container is { } now && now.TryResolve<SimulationController>(out var battle) && battle.MatchInitialized
            ? $"tick {battle.CurrentFrame.Tick:N0} · " : "";
        figures.Content = $"{tick}{1 / Math.Max(0.001f, Time.UnscaledDelta):0} fps";
    }

    void Draw()
    {
        drawnVersion = panel.Version;
        window.SetActive(panel.IsVisible);
        var pinned = panel.Pinned.ToList();
        DrawStrip(pinned);
        if (!panel.IsVisible)
            return;

        optionsTab.Show("Options", showsInfo ? Plain : Chosen, () => ShowInfo(false));
        infoTab.Show("System info", showsInfo ? Chosen : Plain, () => ShowInfo(true));
        magicPin.SetWithoutNotify(DebugMagicPinOptions.Instance.MagicPinEnabled);
        clearSearch.SetActive(search.Text.Length > 0);
        status.Content = panel.Status;
        status.Color = panel.HasFailed ? Failed : Done;
        DrawMenu();
        DrawPinned(pinned);

        buttons.Reset();
        fields.Reset();
        headings.Reset();
        float height = showsInfo ? DrawInfo() : search.Text.Length > 0 ? DrawFound() : DrawPage();
        page.SizeDelta = page.SizeDelta with { Y = height };
        buttons.Finish();
        fields.Finish();
        headings.Finish();
    }

    void ShowInfo(bool show)
    {
        showsInfo = show;
        drawnVersion = -1;
    }

    void DrawMenu()
    {
        menus.Reset();
        float y = 0;
        foreach (var entry in panel.Options.OfType<DebugCustomEntryDefinition>().Where(e => e.Category == DebugCustomHandler.MenuCategory + "0").OrderBy(e => e.SortPriority))
        {
            bool isOpen = panel.Handler.IsOpen(entry) && !showsInfo && search.Text.Length == 0;
            var button = menus.Take(0, y, menu.Size.X, MenuHeight);
            button.Show(entry.Name, isOpen ? Chosen : Dark, () =>
            {
                showsInfo = false;
                search.SetWithoutNotify("");
                panel.Run(entry);
            });
            button.ShowIcon(entry.SortPriority < menuIcons.Length ? menuIcons[entry.SortPriority] : null);
            y += MenuHeight + 6;
        }
        menu.SizeDelta = menu.SizeDelta with { Y = y };
        menus.Finish();
    }

    void DrawPinned(List<DebugEntry> pinned)
    {
        pinnedFrame.Owner.SetActive(pinned.Count > 0);
        body.OffsetMax = body.OffsetMax with { Y = -(pinned.Count > 0 ? bodyTopBelowPins : bodyTop) };
        pinButtons.Reset();
        for (int i = 0; i < pinned.Count; i++)
            ShowButton(pinButtons.Take(i * (PinWidth + Gap), 0, PinWidth, CellHeight), pinned[i], pinned[i].Name);
        pins.SizeDelta = pins.SizeDelta with { X = pinned.Count * (PinWidth + Gap) };
        pinButtons.Finish();
    }

    /// <summary>Shows the pinned entries beside the game while the panel is closed.</summary>
    void DrawStrip(List<DebugEntry> pinned)
    {
        strip.Owner.SetActive(!panel.IsVisible && pinned.Count > 0);
        stripButtons.Reset();
        if (!isStripFolded)
            for (int i = 0; i < pinned.Count; i++)
                ShowButton(stripButtons.Take(0, i * (StripHeight + Gap), stripRows.Size.X, StripHeight), pinned[i], pinned[i].Name);
        stripButtons.Finish();
        float height = isStripFolded ? 0 : pinned.Count * (StripHeight + Gap);
        stripRows.SizeDelta = stripRows.SizeDelta with { Y = height };
        strip.SizeDelta = strip.SizeDelta with { Y = Math.Min(height, LongestStrip) + 84 };
    }

    float DrawPage()
    {
        var openMenus = panel.Options.OfType<DebugCustomEntryDefinition>().Where(panel.Handler.IsOpen).ToList();
        var open = panel.Handler.OpenContainers;
        var shown = open.SelectMany(container => panel.EntriesOf(container).Concat(panel.Handler.AdditionalEntriesOf(container))).ToList();
        title.Content = $"{openMenus.FirstOrDefault()?.Name}  <size=55%><color=#C9A183>{shown.Count} entries</color></size>";
        bool isPinned = open.Count > 0 && open.All(panel.Handler.PinnedContainers.Contains);
        pinPage.Show(isPinned ? "Unpin page" : "Pin page", isPinned ? Golden : Plain, () =>
        {
            foreach (var container in open.ToArray())
                if (isPinned) panel.Handler.Unpin(container);
                else panel.Handler.Pin(container);
        });
        pinPage.ShowIcon(pin);

        float y = 0;
        var below = panel.Options.OfType<DebugCustomEntryDefinition>().Where(e => e.Category == DebugCustomHandler.MenuCategory + "1").OrderBy(e => e.SortPriority).ToList();
        for (int i = 0; i < below.Count; i++)
        {
            var entry = below[i];
            float width = (PageWidth - Gap * (below.Count - 1)) / below.Count;
            buttons.Take(i * (width + Gap), 0, width, RowHeight).Show(entry.Name, panel.Handler.IsOpen(entry) ? Chosen : Plain, () => panel.Run(entry));
            y = RowHeight + 2 * Gap;
        }

        // Lists opened by an entry come first.
        var offered = open.SelectMany(panel.Handler.AdditionalEntriesOf).Select(e => e.Category).ToHashSet();
        var groups = shown.GroupBy(e => e.Category).OrderBy(g => offered.Contains(g.Key) ? 0 : 1).ToList();
        foreach (var group in groups)
        {
            if (groups.Count > 1)
                y = DrawHeading(group.Key, y);
            y = DrawEntries(group.OrderBy(e => e.SortPriority).Select(e => (e, e.Name)).ToList(), y) + Gap;
        }
        return y;
    }

    float DrawFound()
    {
        var found = Found().Take(60).ToList();
        title.Content = found.Count == 0 ? "Nothing" : "Found";
        return DrawEntries([.. found.Select(f => (f.Entry, $"{f.Entry.Name}\n<size=75%>{f.Menu}</size>"))], 0, withFamilies: false);
    }

    /// <summary>The best matches first: names that begin with the text, then those with a word that does, then the rest.</summary>
    IEnumerable<(string Menu, DebugEntry Entry)> Found()
    {
        string wanted = search.Text.Trim();
        return from found in panel.All
            let at = found.Entry.Name.IndexOf(wanted, StringComparison.OrdinalIgnoreCase)
            where at >= 0
            orderby at == 0 ? 0 : found.Entry.Name[at - 1] == ' ' ? 1 : 2, found.Entry.Name.Length
            select found;
    }

    float DrawInfo()
    {
        title.Content = "System info";
        float y = 0;
        foreach (var (category, entries) in panel.SystemInfo)
        {
            y = DrawHeading(category, y);
            foreach (var entry in entries)
            {
                fields.Take(0, y, PageWidth, RowHeight).Show(entry.Name, entry.Value()?.ToString() ?? "");
                y += RowHeight + Gap;
            }
        }
        return y;
    }

    float DrawHeading(string text, float y)
    {
        headings.Take(0, y, PageWidth, HeadingHeight).Content = text;
        return y + HeadingHeight + Gap;
    }

    /// <summary>Draws buttons in a grid, values in rows of their own, and series at the end.</summary>
    float DrawEntries(List<(DebugEntry Entry, string Text)> entries, float y, bool withFamilies = true)
    {
        var families = !withFamilies ? [] : entries.Where(e => e.Entry is DebugCustomEntryDefinition && e.Text.Contains(' ')).GroupBy(e => e.Text[..e.Text.LastIndexOf(' ')])
            .Where(f => f.Count() >= SmallestFamily && f.All(e => e.Text.Length - f.Key.Length < 8)).ToList();
        var inFamilies = families.SelectMany(f => f).ToHashSet();
        float width = (PageWidth - Gap * (Columns - 1)) / Columns;
        int column = 0;
        foreach (var (entry, text) in entries.Where(e => !inFamilies.Contains(e)))
        {
            if (entry is DebugValueEntry value)
            {
                if (column > 0)
                    y += CellHeight + Gap;
                fields.Take(0, y, PageWidth, RowHeight).Show(value);
                (column, y) = (0, y + RowHeight + Gap);
                continue;
            }
            ShowButton(buttons.Take(column * (width + Gap), y, width, CellHeight), entry, text);
            if (++column == Columns)
                (column, y) = (0, y + CellHeight + Gap);
        }
        if (column > 0)
            y += CellHeight + Gap;

        const float labelWidth = 236;
        foreach (var family in families)
        {
            headings.Take(0, y, labelWidth, RowHeight).Content = family.Key;
            float part = (PageWidth - labelWidth - Gap * family.Count()) / family.Count(), x = labelWidth + Gap;
            foreach (var (entry, text) in family)
            {
                ShowButton(buttons.Take(x, y, part, RowHeight), entry, text[(family.Key.Length + 1)..]);
                x += part + Gap;
            }
            y += RowHeight + Gap;
        }
        return y;
    }

    void ShowButton(DebugButton button, DebugEntry entry, string text)
    {
        bool isPinned = panel.Pinned.Contains(entry);
        button.Show(text, isPinned ? Golden : Plain, () => panel.Run(entry), () => panel.TogglePinByHand(entry));
        button.ShowLamp((entry as DebugCustomEntryDefinition)?.IsOn?.Invoke());
    }

    /// <summary>Copies of a template, reused each time the panel is drawn.</summary>
    sealed class Pool<T>(SceneObject template, RectTransform parent) where T : Component
    {
        readonly List<T> copies = [];
        int used;

        internal void Reset() => used = 0;

        /// <summary>The position is relative to the upper left corner.</summary>
        internal T Take(float x, float y, float width, float height)
        {
            if (used == copies.Count)
                copies.Add(template.Clone(parent).Get<T>() ?? throw new InvalidOperationException($"{template.Name} has no {typeof(T).Name}."));
            var copy = copies[used++];
            var rect = copy.Owner.Rect!;
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
            (rect.AnchoredPosition, rect.SizeDelta) = (new Vector2(x, -y), new(width, height));
            copy.Owner.SetActive(true);
            return copy;
        }

        internal void Finish()
        {
            for (int i = used; i < copies.Count; i++)
                copies[i].Owner.SetActive(false);
        }
    }
}
