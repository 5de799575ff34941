using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>A pane in front of the world that refracts it, like glass or hot air. Not drawn if refractions are disabled.</summary>
public sealed class RefractionController : Component
{
    const string RefractionKeyword = "_EnableRefractions";

    [Authored(From = Search.Self)] MeshRenderer pane = null!;

    [Authored] public bool EnableRefactions { get; private set; }

    protected override void OnCreated()
    {
        pane.Enabled = EnableRefactions;
        if (EnableRefactions)
            Shaders.EnableKeyword(RefractionKeyword);
        else
            Shaders.DisableKeyword(RefractionKeyword);
    }
}
