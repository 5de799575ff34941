using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Units;

public sealed class UnitInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<UnitsModel>().OnlyFor<UnitsService, UnitsDataProvider>();
        b.Bind<UnitsDataProvider>().ToInterfaces();
        b.Bind<UnitsService>().ToInterfaces();
        b.Bind<UnitEconomyService>().ToInterfaces();
        b.Bind<UnitCardStatusIndicatorListener>().ToInterfaces();
        b.Bind<UnitsSaveSection>().ToInterfaces();
        b.Bind<UnitCardResourceTraitConverter>().ToInterfaces();
        b.Bind<UnitCardResourceTraitHandler>().ToInterfaces();
        b.Bind<UnitProtoHandler>().ToInterfaces();
        b.Bind<CurrentUnitsProtoHandler>().ToInterfaces();
    }
}
