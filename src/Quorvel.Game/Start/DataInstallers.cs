using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Start;

/// <summary>Initialises a service of the data model, which doesn't depend on the engine and its life cycle.</summary>
sealed class AtStart(Action initialize) : IInitializable
{
    public void Initialize() => initialize();
}

public sealed class CacheInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<CacheDataProvider>()
            .ToSelfAndInterfaces()
            .FromFactory(c => new CacheDataProvider(App.DataPath, c.Resolve<IApplicationService>().GetAppVersion()));
        b.Bind<IInitializable>().FromFactory(c => new AtStart(c.Resolve<CacheDataProvider>().Initialize));
    }
}

public sealed class GameDesignInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<GameDefinitionModel>().ToSelfAndInterfaces();
        b.Bind<GameDefinitionService>().ToInterfaces();
    }
}

public sealed class PlayerInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<PlayersModel>().OnlyFor<PlayersDataProvider, PlayerService>();
        b.Bind<PlayersDataProvider>().ToInterfaces();
        b.Bind<PlayerService>().ToSelfAndInterfaces();
        b.Bind<IInitializable>().FromFactory(c => new AtStart(c.Resolve<PlayerService>().Initialize));
        b.Bind<ChangeDisplayNameResponseProtoHandler>().ToInterfaces();
        b.Bind<ResendEmailConfirmationMailResponseProtoHandler>().ToInterfaces();
    }
}

public sealed class ResourcesInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<ResourcesModel>().OnlyFor<ResourceService, ResourcesDataProvider, ResourceOutOfSyncDetectionService>();
        b.Bind<ResourcesDataProvider>().ToInterfaces();
        b.Bind<ResourceService>().ToInterfaces();
        b.Bind<ResourceOutOfSyncDetectionService>().ToInterfaces();
    }
}

public sealed class CostInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<ResourceCostHandler>().ToInterfaces();
        b.Bind<CostDataProvider>().ToInterfaces();
        b.Bind<CostService>().ToInterfaces();
    }
}

public sealed class InventoryInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<InventoryModel>().OnlyFor<InventoryService, InventoryDataProvider>();
        b.Bind<InventoryService>().ToInterfaces();
        b.Bind<InventoryDataProvider>().ToInterfaces();
        b.Bind<InventoryOutOfSyncDetectionService>();
        b.Bind<InventoryProtoHandler>().ToInterfaces();
        b.Bind<InventoryUpdateProtoHandler>().ToInterfaces();
    }
}

public sealed class InventoryItemsInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<InventoryItemService>().ToInterfaces();
}

/// <summary>Binds all classes that decide on which targets an item can be used.</summary>
public sealed class TargetsInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.BindAllOf<IPossibleTargetMatcher>(typeof(IPossibleTargetMatcher).Assembly);
        b.BindAllOf<IPossibleTargetMatcher>(typeof(TargetsInstaller).Assembly);
    }
}

public sealed class LimitInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<LimitModel>().OnlyFor<LimitService, LimitDataProvider>();
        b.Bind<LimitService>().ToInterfaces();
        b.Bind<LimitDataProvider>().ToInterfaces();
        b.Bind<LimitProtoHandler>().ToInterfaces();
    }
}

public sealed class RequirementsInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        // Features bring checkers of their own.
        b.BindAllOf<IRequirementChecker>(typeof(IRequirementChecker).Assembly);
        b.BindAllOf<IRequirementChecker>(typeof(RequirementsInstaller).Assembly);
        b.Bind<RequirementDataProvider>().ToInterfaces();
    }
}

public sealed class MailBoxInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<MailBoxService>().ToSelfAndInterfaces();
}

public sealed class TextValidationInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<TextValidationService>().ToInterfaces();
        b.Bind<TextValidationsProtoHandler>().ToInterfaces();
    }
}
