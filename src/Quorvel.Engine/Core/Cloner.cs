namespace Quorvel.Engine;

/// <summary>Copies names, flags, placement and authored members; references inside the tree point to the copies.</summary>
static class Cloner
{
    internal static SceneObject Clone(SceneObject source, Transform? parent, bool keepWorldPlacement)
    {
        var copy = Copy(source);
        Lifecycle.Enliven(copy, parent, keepWorldPlacement);
        return copy;
    }

    /// <summary>The copy is dormant: whoever injects does it before <see cref="Lifecycle.Enliven"/>.</summary>
    internal static SceneObject Copy(SceneObject source) => throw new NotSupportedException("Copies come with the templates.");
}
