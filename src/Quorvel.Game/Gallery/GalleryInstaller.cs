using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Ladders;
using Quorvel.Rewards;
using Quorvel.Spells;
using Quorvel.Start;
using Quorvel.StatusIndicators;
using Quorvel.Ticks;
using Quorvel.TutorialScenes;
using Quorvel.Tutorials;
using Quorvel.Units;
using Quorvel.UnlockableFeatures;

namespace Quorvel.Gallery;

/// <summary>As much of the game as its screens need, without a player and without a past.</summary>
sealed class GalleryInstaller : InstallerComponent
{
    public override void Install(Binder b)
    {
        b.Bind<TickProvider>().ToInterfaces();
        b.Bind<Clock>().ToSelfAndInterfaces();
        b.Bind<ClockTicker>().ToInterfaces();
        b.Install<GameDesignInstaller>();
        b.Install<PlayerInstaller>();
        b.Install<ResourcesInstaller>();
        b.Install<InputRestrictionInstaller>();
        b.Install<TutorialInstaller>();
        b.Install<InventoryInstaller>();
        b.Install<RewardsInstaller>();
        b.Install<UnlockableFeatureInstaller>();
        b.Install<LadderInstaller>();
        b.Install<StatusIndicatorInstaller>();
        b.Install<UnitInstaller>();
        b.Install<DeckInstaller>();
        b.Install<SpellInstaller>();
        b.Install<AssetLoaderInstaller>();
        b.Install<GameUiServiceInstaller>();
    }
}
