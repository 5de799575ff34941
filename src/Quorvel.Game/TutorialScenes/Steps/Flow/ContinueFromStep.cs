using System.Collections;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>
/// A point at which a run can begin. Whoever comes here from the start finds it like somebody who begins here: with all input locked.
/// </summary>
public abstract class ContinueFromStep<T> : TutorialStep where T : struct, Enum
{
    [Authored] T saveKey;
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;

    public T SaveKey => saveKey;

    public override IEnumerator Run()
    {
        inputRestrictionService.RestrictAll();
        yield break;
    }
}

sealed class TrainingRoomTutorialContinueFromStep : ContinueFromStep<TrainingRoomTutorialSaveKeys>;

sealed class TutorialSecondBattleIntroContinueFromStep : ContinueFromStep<TutorialSecondBattleIntroSaveKey>;
