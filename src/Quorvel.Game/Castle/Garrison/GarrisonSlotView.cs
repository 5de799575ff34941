using Quorvel.Assets;
using Quorvel.Engine;

namespace Quorvel.Garrison;

/// <summary>A table in the garrison, with its unit.</summary>
sealed class GarrisonSlotView : Component
{
    /// <summary>The parent of the unit's projectiles.</summary>
    [Authored] Transform projectileParent = null!;
    [Authored] SceneObject plate = null!;
    [Authored] Transform unitParent = null!;

    [Inject] readonly IAssetLoader assets = null!;

    [Authored] public int SlotIndex { get; private set; }
    public CastleUnitView? UnitView { get; private set; }

    public void SetPlateEnabled(bool isEnabled) => plate.SetActive(isEnabled);

    public void SetNewUnit(string assetId, bool playSpawnAnimation)
    {
        ReleaseUnit();
        UnitView = assets.GetAssetInstance<CastleUnitView>(assetId)!;
        UnitView.Transform.SetParent(unitParent, false);
        UnitView.Initialize(projectileParent, playSpawnAnimation);
    }

    protected override void OnDestroyed() => ReleaseUnit();

    void ReleaseUnit()
    {
        if (UnitView is not null)
            assets.ReleaseAssetInstance(UnitView.Owner);
        UnitView = null;
    }
}
