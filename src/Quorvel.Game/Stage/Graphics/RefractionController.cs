using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>A pane before the world, as of glass or hot air. Where refractions are off it is not there at all.</summary>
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
