using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Productions;

public sealed class ProductionInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<ProductionsModel>().OnlyFor<ProductionService, ProductionDataProvider>();
        b.Bind<ProductionService>().ToInterfaces();
        b.Bind<ProductionDataProvider>().ToInterfaces();
        b.Bind<ProductionsSaveSection>().ToInterfaces();
        b.Bind<ActiveProductionsProtoHandler>().ToInterfaces();
        b.Bind<ProductionsProtoHandler>().ToInterfaces();
    }
}

sealed class ActiveProductionsProtoHandler(IProductionService productions) : BaseProtoHandler<ActiveProductionsDto>
{
    protected override void Handle(ActiveProductionsDto message, bool isSocketPush) =>
        productions.UpdateProductions(message.ActiveProductions.ConvertAll(ProductionsProtoHandler.Convert));
}

sealed class ProductionsProtoHandler(IProductionService productions) : BaseProtoHandler<ProductionDto>
{
    internal static Production Convert(ProductionDto record) =>
        new(record.Id, record.SourceId!, record.SourceSlotIndex, record.StartedAt, record.Duration);

    protected override void Handle(ProductionDto message, bool isSocketPush) => productions.UpdateProduction(Convert(message));
}
