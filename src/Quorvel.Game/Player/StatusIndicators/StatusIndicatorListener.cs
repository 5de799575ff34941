using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.StatusIndicators;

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
