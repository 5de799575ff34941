using Quorvel.Core;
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

sealed class StatusIndicatorListener(IMessageHubService messageHub, IStatusIndicatorService indicators) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<StatusIndicatorMessages.UpdateStatusIndicatorMessage>(OnUpdate, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnUpdate(StatusIndicatorMessages.UpdateStatusIndicatorMessage message)
    {
        if (message.Updates == 0)
            indicators.RemoveIndicator(message.Context, string.IsNullOrEmpty(message.Id) ? StatusIndicatorVO.UnspecifiedId : message.Id);
        else
            indicators.ReplaceIndicator(message.Context, message.Id, message.Updates);
    }
}

sealed class StatusIndicatorResponseProtoHandler(IStatusIndicatorService indicators) : BaseProtoHandler<StatusIndicatorsDto>
{
    protected override void Handle(StatusIndicatorsDto message, bool isSocketPush) =>
        message.Indicators.ForEach(indicator => indicators.ReplaceIndicator(StatusIndicatorConverter.Convert(indicator)));
}
