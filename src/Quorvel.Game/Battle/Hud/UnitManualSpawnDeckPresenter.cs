using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>The cards from which new units are placed.</summary>
public sealed class UnitManualSpawnDeckPresenter : BattleDeckPresenter<UnitSpawnButtonView>
{
    [Authored] List<UnitSpawnButtonView> spawnButtonViews = [];

    protected override List<UnitSpawnButtonView> Views => spawnButtonViews;

    protected override void Initialize(UnitSpawnButtonView view, UnitDefinition unit, int index) => view.Initialize(unit, index);
}
