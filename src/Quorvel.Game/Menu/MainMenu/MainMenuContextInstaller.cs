using Quorvel.Assets;
using Quorvel.Castle;
using Quorvel.Engine;
using Quorvel.GameStates;

namespace Quorvel.MainMenu;

/// <summary>Binds what lives as long as the main menu's scene.</summary>
sealed class MainMenuContextInstaller : InstallerComponent
{
    [Authored] CastleCamera castleCamera = null!;
    [Authored] CastleMonsterDefinitions castleMonsterDefinitions = null!;

    public override void InstallBindings(Binder b)
    {
        b.Bind<CastleCamera>().FromInstance(castleCamera);
        b.Bind<CastleMonsterDefinitions>().FromInstance(castleMonsterDefinitions);
        b.Bind<CastleInputController>().ToInterfaces();
        b.Bind<AssetLoaderContext>().Eager();
        b.Bind<MainMenuStateFactory>();
        b.Bind<MainMenuContextStateChart>().ToSelfAndInterfaces();
        b.Bind<MainMenuLoadingConfig>().ToSelfAndInterfaces();
        b.Bind<MainMenuUiLoadingConfig>().ToSelfAndInterfaces();
        b.Bind<MainMenuUiTabLoadingConfig>().ToSelfAndInterfaces();
        b.Bind<MainMenuUiBattleTabLoadingConfig>().ToSelfAndInterfaces();
        b.Bind<MainMenuUiCastleTabLoadingConfig>().ToSelfAndInterfaces();
        b.Bind<MainMenuUiEventsTabLoadingConfig>().ToSelfAndInterfaces();
    }
}

/// <summary>Creates the main menu's states with the services of its scene.</summary>
sealed class MainMenuStateFactory : StateFactory;
