using System.Collections;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>A step from which a tutorial can be resumed. It locks all input, so that the following steps find the same state as after a resumption.</summary>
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
