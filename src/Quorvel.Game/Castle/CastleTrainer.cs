using Quorvel.Engine;

namespace Quorvel.Castle;

/// <summary>A character in the castle garden that greets the player when tapped.</summary>
sealed class CastleTrainer : CastleWorldSpaceButton
{
    [Authored] ClipPlayer greeting = null!;

    public override bool OnPressed()
    {
        greeting.Play();
        return true;
    }
}
