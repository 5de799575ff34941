using Quorvel.Engine;

namespace Quorvel.Castle;

/// <summary>Marshal Ladle stands in the garden, and is glad about everybody who comes down to him.</summary>
sealed class CastleTrainer : CastleWorldSpaceButton
{
    [Authored] ClipPlayer greeting = null!;

    public override bool OnPressed()
    {
        greeting.Play();
        return true;
    }
}
