namespace Quorvel.Engine;

/// <summary>All living containers: the project's first, then those of the scenes in load order.</summary>
static class Containers
{
    static readonly List<Container> living = [];

    internal static Container? Project { get; private set; }

    /// <summary>
    /// Creates a scene's container while the scene's objects exist, but are still inactive. Their hooks run between this and
    /// <see cref="Container.Initialize"/>.
    /// </summary>
    internal static Container? Start(Scene scene)
    {
        SceneContext? context = null;
        foreach (var root in scene.roots) context ??= Finder.Find<SceneContext>(root.Owner, Search.Children, inactive: true);
        if (context == null) return null;
        StartProject();
        var parent = context.parent.Select(name => living.Find(c => c.Name == name)).FirstOrDefault(c => c != null) ?? Project;
        return Start(context, parent, scene, scene.roots);
    }

    static void StartProject()
    {
        if (Project != null || ProjectSettings.Current.ProjectContext is not { } template) return;
        var tree = Scenes.Source.Copy(template);
        Lifecycle.Place(tree, null);
        var context = tree.Find<SceneContext>(inactive: true)
            ?? throw new InvalidOperationException($"The project context '{template}' has no {nameof(SceneContext)}.");
        Project = Start(context, null, null, [tree.Transform]);
        Lifecycle.Awaken(tree, null, false);
        Project.Initialize();
    }

    static Container Start(SceneContext context, Container? parent, Scene? scene, List<Transform> roots)
    {
        var binder = new Binder();
        foreach (var installer in context.installers)
            try { installer.InstallBindings(binder); }
            catch (Exception e) { Diagnostics.Exception(e, installer as EngineObject ?? context); }

        var container = new Container(context.name, parent, scene, binder);
        living.Add(container);
        container.MakeServices();
        for (int i = 0; i < roots.Count; i++) container.InjectTree(roots[i].Owner);
        return container;
    }

    /// <summary>Called after the container's objects have been destroyed.</summary>
    internal static void Close(Container container)
    {
        container.Close();
        living.Remove(container);
    }

    internal static void CloseAll()
    {
        while (living.Count > 0) Close(living[^1]);
    }

    internal static void Tick()
    {
        for (int i = 0; i < living.Count; i++) living[i].Tick();
    }

    internal static void LateTick()
    {
        for (int i = 0; i < living.Count; i++) living[i].LateTick();
    }

    [OnEngineStart]
    internal static void Reset()
    {
        living.Clear();
        Project = null;
    }
}
