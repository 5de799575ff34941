using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Fixes the power-ups that are offered from now on.</summary>
sealed class SetPowerUpSelectionStep : DirectTutorialStep
{
    [Authored] readonly string power1 = "";
    [Authored] readonly string power2 = "";
    [Authored] readonly string power3 = "";
    [Authored] readonly int randomPreselectedIndex;
    [Authored] readonly bool clearPowerUpOverrides;
    [Inject] readonly TutorialPowerUpOffer offer = null!;

    public override void Execute()
    {
        if (clearPowerUpOverrides)
            offer.Clear();
        else
            offer.Set([power1, power2, power3], randomPreselectedIndex);
    }
}
