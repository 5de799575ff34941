using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class SetDamageForUnitStep : DirectTutorialStep
{
    [Authored] readonly int damage = 30;
    [Authored] readonly bool useSpecificUnit;
    [Authored] readonly string unitId = "";
    [Inject] readonly TutorialUnitPresenter unitPresenter = null!;

    public override void Execute() => unitPresenter.Damage[useSpecificUnit ? unitId : TutorialUnitPresenter.AllOthers] = damage;
}

sealed class SetUnitShootFrequencyStep : TutorialStep
{
    [Authored] readonly List<UnitFrequencyData> unitsFrequencyData = [];
    [Inject] readonly TutorialUnitPresenter unitPresenter = null!;

    public override IEnumerator Run()
    {
        foreach (var data in unitsFrequencyData)
            unitPresenter.UpdateShootFrequency(data);
        yield break;
    }
}

sealed class SetProjectileDurationStep : TutorialStep
{
    [Authored] readonly float duration = 0.3f;
    [Inject] readonly TutorialProjectilePresenter projectilePresenter = null!;

    public override IEnumerator Run()
    {
        projectilePresenter.ProjectileDuration = duration;
        yield break;
    }
}
