namespace Quorvel.Engine;

/// <summary>Where scenes come from: the templates stand behind it, tests may build theirs in code.</summary>
interface ISceneSource
{
    /// <summary>Begins to read a scene and all that it refers to.</summary>
    ISceneFile Open(string key);

    /// <summary>A dormant copy of a template, at once.</summary>
    SceneObject Copy(string template);
}

interface ISceneFile
{
    /// <summary>Asked at the beginning of each frame. Also true when it has failed: <see cref="Build"/> says why.</summary>
    bool IsReady { get; }

    /// <summary>The file's name without extension.</summary>
    string Name { get; }

    /// <summary>The root objects, dormant, in file order.</summary>
    List<SceneObject> Build();

    /// <summary>A root leaves the scene and may outlive it: what it shows stays until it gives that back. Null for one that is not from this file.</summary>
    Action? Lend(SceneObject root) => null;

    /// <summary>The scene is gone, and with it the need for what it refers to.</summary>
    void Close() { }
}
