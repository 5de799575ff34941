using Quorvel.GameStates;

namespace Quorvel.Battle;

sealed class BattleContextState : AGameContextState
{
    protected override string StateScenePath => "scenes/BattleContextScene";
    protected override bool ActivateStateSceneAfterLoad => true;
}
