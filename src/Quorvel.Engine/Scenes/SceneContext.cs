namespace Quorvel.Engine;

/// <summary>
/// Gives a scene its own container. It may stand on any object of the scene; the template of the project context has one too.
/// </summary>
public sealed class SceneContext : Component
{
    [Authored] internal string name = "";

    /// <summary>The first of these contexts that is loaded is asked for what this one does not know; none: the project's.</summary>
    [Authored] internal string[] parent = [];
    [Authored] internal IInstaller[] installers = [];
}
