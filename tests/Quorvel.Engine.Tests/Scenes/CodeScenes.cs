namespace Quorvel.Engine.Tests;

/// <summary>Scenes and templates that tests build in code.</summary>
sealed class CodeScenes : Dictionary<string, Func<SceneObject[]>>, ISceneSource
{
    sealed record File(string Name, Func<SceneObject[]> Make) : ISceneFile
    {
        public bool IsReady => true;
        public List<SceneObject> Build() => [.. Make()];
    }

    public ISceneFile Open(string key) => new File(key.Split('/')[^1], this[key]);
    public SceneObject Copy(string template) => this[template]()[0];

    /// <summary>An object that is dormant until its scene is loaded.</summary>
    internal static SceneObject Object<T>(string name, Action<T>? fill = null, bool asRect = false, params SceneObject[] children) where T : Component, new()
    {
        var o = SceneObject.Dormant(name, asRect);
        var c = o.Add<T>();
        fill?.Invoke(c);
        foreach (var child in children) child.Transform.SetParent(o.Transform, false);
        return o;
    }

    internal static SceneObject Context(string name, string[] parent, Action<Binder> install) => Object<SceneContext>(name, c =>
    {
        c.name = name;
        c.parent = parent;
        c.installers = [new Lines(install)];
    });

    sealed class Lines(Action<Binder> install) : IInstaller
    {
        public void InstallBindings(Binder b) => install(b);
    }
}
