namespace Quorvel.Debug;

/// <summary>A page of the debug panel, and the pages below it.</summary>
public sealed class DebugCustomMenu(string name, int priority = 0)
{
    public string Name { get; } = name;

    /// <summary>Pages with a higher priority come first.</summary>
    public int Priority { get; } = priority;
    public List<DebugCustomMenu> SubMenus { get; init; } = [];
    public List<DebugCustomOptions> Options { get; init; } = [];
}

sealed class DebugCustomMenuState(DebugCustomMenu menu, DebugCustomMenuState? parent)
{
    public DebugCustomMenu CustomMenu { get; } = menu;
    public DebugCustomMenuState? ParentMenu { get; } = parent;
    public List<DebugCustomMenuState> SubMenuEntries { get; } = [];
    public DebugCustomEntryDefinition MenuEntry { get; set; } = null!;
    public DebugCustomMenuState? ActiveSubMenu { get; set; }
    public bool IsOpen { get; set; }
}

/// <summary>Turns the menus into buttons of the panel, and shows the containers of the open menu. Pinned containers stay visible.</summary>
public sealed class DebugCustomHandler(DebugPanel panel)
{
    /// <summary>The category of all menu buttons, followed by their depth.</summary>
    internal const string MenuCategory = "Menu ";

    readonly List<DebugCustomMenuState> mainMenuEntries = [];
    readonly List<DebugCustomOptions> openContainers = [], pinnedContainers = [];
    readonly Dictionary<DebugCustomOptions, List<DebugCustomEntryDefinition>> additionalEntries = [];
    string? lastMainMenuName;

    public static DebugCustomHandler Instance => DebugPanel.Instance.Handler;

    internal IReadOnlyList<DebugCustomOptions> PinnedContainers => pinnedContainers;
    internal IReadOnlyList<DebugCustomOptions> OpenContainers => openContainers;

    /// <param name="initialMenuName">Opened unless another menu was open before the reload.</param>
    public void OnLoaded(IReadOnlyList<DebugCustomMenu> menus, string initialMenuName)
    {
        OnUnloaded();
        for (int i = 0; i < menus.Count; i++)
            mainMenuEntries.Add(MakeState(menus[i], null, 0, i));
        foreach (var state in mainMenuEntries)
            Load(state.CustomMenu);
        panel.Add(mainMenuEntries.OrderByDescending(s => s.CustomMenu.Priority).Select(s => s.MenuEntry));
        ChangeMenu(string.IsNullOrEmpty(lastMainMenuName) ? initialMenuName : lastMainMenuName);
    }

    public void OnUnloaded()
    {
        UnpinAll();
        CloseAll();
        panel.Remove(mainMenuEntries.Select(s => s.MenuEntry));
        foreach (var state in mainMenuEntries)
            Unload(state.CustomMenu);
        mainMenuEntries.Clear();
    }

    public void ChangeMenu(string menuName)
    {
        foreach (var state in mainMenuEntries)
            if (state.CustomMenu.Name == menuName)
                ChangeMenu(state);
    }

    public void CloseAll()
    {
        foreach (var state in mainMenuEntries)
            Close(state);
    }

    public void Pin(DebugCustomOptions container)
    {
        if (pinnedContainers.Contains(container))
            return;
        if (!openContainers.Contains(container))
            Show(container);
        pinnedContainers.Add(container);
        RefreshPinned();
    }

    public void Unpin(DebugCustomOptions container)
    {
        if (!pinnedContainers.Contains(container))
            return;
        if (!openContainers.Contains(container))
            Hide(container);
        pinnedContainers.Remove(container);
        RefreshPinned();
    }

    public bool UnpinAll()
    {
        foreach (var container in pinnedContainers.ToArray())
            Unpin(container);
        return true;
    }

    /// <summary>Sets entries created at run time, in addition to those that the container declares. Replaces the previous ones.</summary>
    public void SetAdditionalEntries(DebugCustomOptions container, List<DebugCustomEntryDefinition> entries)
    {
        bool isShown = openContainers.Contains(container) || pinnedContainers.Contains(container);
        if (isShown)
            panel.Remove(AdditionalEntriesOf(container));
        additionalEntries[container] = entries;
        if (!isShown)
            return;
        panel.Add(entries);
        if (pinnedContainers.Contains(container))
            RefreshPinned();
    }

    public void RemoveCustomEntries(List<DebugCustomEntryDefinition> entries)
    {
        foreach (var (container, additional) in additionalEntries)
            if (additional == entries)
                additionalEntries.Remove(container);
        panel.Remove(entries);
    }

    internal IReadOnlyList<DebugCustomEntryDefinition> AdditionalEntriesOf(DebugCustomOptions container) => additionalEntries.GetValueOrDefault(container) ?? [];

    internal bool IsOpen(DebugEntry menuEntry) => AllStates(mainMenuEntries).Any(s => s.MenuEntry == menuEntry && s.IsOpen);

    static IEnumerable<DebugCustomMenuState> AllStates(IEnumerable<DebugCustomMenuState> states) =>
        states.SelectMany(s => AllStates(s.SubMenuEntries).Prepend(s));

    DebugCustomMenuState MakeState(DebugCustomMenu menu, DebugCustomMenuState? parent, int depth, int sortPriority)
    {
        var state = new DebugCustomMenuState(menu, parent);
        foreach (var below in menu.SubMenus.OrderByDescending(m => m.Priority))
            state.SubMenuEntries.Add(MakeState(below, state, depth + 1, state.SubMenuEntries.Count));
        state.MenuEntry = new(menu.Name, MenuCategory + depth, sortPriority, () => ChangeMenu(state));
        return state;
    }

    static void Load(DebugCustomMenu menu)
    {
        menu.SubMenus.ForEach(Load);
        menu.Options.ForEach(container => container.OnLoaded());
    }

    static void Unload(DebugCustomMenu menu)
    {
        menu.SubMenus.ForEach(Unload);
        menu.Options.ForEach(container => container.OnUnloaded());
    }

    void ChangeMenu(DebugCustomMenuState state)
    {
        if (state.ParentMenu is null)
        {
            CloseAll();
            lastMainMenuName = state.CustomMenu.Name;
        }
        Open(state);
    }

    void Open(DebugCustomMenuState state)
    {
        if (state.IsOpen)
            return;
        if (state.ParentMenu?.ActiveSubMenu is { } sibling)
            Close(sibling);
        panel.Add(state.SubMenuEntries.Select(s => s.MenuEntry));
        foreach (var container in state.CustomMenu.Options)
        {
            if (openContainers.Contains(container))
                continue;
            if (!pinnedContainers.Contains(container))
                Show(container);
            openContainers.Add(container);
        }
        state.IsOpen = true;
        if (state.ParentMenu is { } parent)
            parent.ActiveSubMenu = state;
    }

    void Close(DebugCustomMenuState state)
    {
        if (!state.IsOpen)
            return;
        if (state.ActiveSubMenu is { } active)
            Close(active);
        state.ActiveSubMenu = null;
        panel.Remove(state.SubMenuEntries.Select(s => s.MenuEntry));
        foreach (var container in state.CustomMenu.Options)
            if (openContainers.Remove(container) && !pinnedContainers.Contains(container))
                Hide(container);
        state.IsOpen = false;
    }

    void Show(DebugCustomOptions container)
    {
        panel.Add(AdditionalEntriesOf(container));
        panel.Register(container);
    }

    void Hide(DebugCustomOptions container)
    {
        panel.Remove(AdditionalEntriesOf(container));
        panel.Unregister(container);
    }

    void RefreshPinned()
    {
        panel.UnpinAll();
        int order = 0;
        foreach (string category in pinnedContainers.SelectMany(CategoriesOf))
            foreach (var entry in panel.Options.Where(e => e.Category == category).OrderBy(e => e.SortPriority).ToList())
                panel.Pin(entry, order++);
    }

    IEnumerable<string> CategoriesOf(DebugCustomOptions container) =>
        panel.EntriesOf(container).Concat(AdditionalEntriesOf(container)).Select(e => e.Category).Distinct();
}
