namespace Quorvel.Engine;

/// <summary>Gives a scene its own container. It can be on any object of the scene; the template of the project context has one too.</summary>
public sealed class SceneContext : Component
{
    [Authored] internal string name = "";

    /// <summary>The names of possible parents: the first one that is loaded provides missing services. If none is, the project's container does.</summary>
    [Authored] internal string[] parent = [];
    [Authored] internal IInstaller[] installers = [];
}
