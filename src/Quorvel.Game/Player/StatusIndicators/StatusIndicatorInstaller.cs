using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.StatusIndicators;

public sealed class StatusIndicatorInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<StatusIndicatorModel>().OnlyFor<StatusIndicatorService, StatusIndicatorDataProvider>();
        b.Bind<StatusIndicatorService>().ToInterfaces();
        b.Bind<StatusIndicatorDataProvider>().ToInterfaces();
        b.Bind<StatusIndicatorListener>().ToInterfaces();
        b.Bind<StatusIndicatorResponseProtoHandler>().ToInterfaces();
    }
}

sealed class StatusIndicatorResponseProtoHandler(IStatusIndicatorService indicators) : BaseProtoHandler<StatusIndicatorsDto>
{
    protected override void Handle(StatusIndicatorsDto message, bool isSocketPush) =>
        message.Indicators.ForEach(indicator => indicators.ReplaceIndicator(StatusIndicatorConverter.Convert(indicator)));
}
