using Quorvel.Core;

namespace Quorvel.BattleView;

public class UnitView : EntityView
{
    public UnitPosition BoardPosition { get; set; } = UnitPosition.UndefinedBoardPosition;
}
