namespace Quorvel.Engine;

/// <summary>Provides scenes and templates, normally from files. Tests can build them in code.</summary>
interface ISceneSource
{
    /// <summary>Starts to read a scene and everything that it refers to.</summary>
    ISceneFile Open(string key);

    /// <summary>Returns a dormant copy of a template at once.</summary>
    SceneObject Copy(string template);
}

interface ISceneFile
{
    /// <summary>Checked at the beginning of each frame. Also true after a failure, which <see cref="Build"/> then throws.</summary>
    bool IsReady { get; }

    /// <summary>The file's name without extension.</summary>
    string Name { get; }

    /// <summary>The root objects, dormant, in file order.</summary>
    List<SceneObject> Build();

    /// <summary>
    /// Called when a root leaves the scene, which it may outlive. The assets that it uses stay loaded until the returned action is called.
    /// Null for roots that aren't from this file.
    /// </summary>
    Action? Lend(SceneObject root) => null;

    /// <summary>Called after the scene was unloaded, to release the assets that it refers to.</summary>
    void Close() { }
}
