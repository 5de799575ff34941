using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Records;

namespace Quorvel.Alerts;

sealed class ServerMessageResponseProtoHandler(IMessageHubService messageHub) : BaseProtoHandler<ServerMessageResponse>
{
    protected override void Handle(ServerMessageResponse message, bool isSocketPush)
    {
        if (message.ShowToPlayer)
            messageHub.Publish(new AlertMessages.ShowInfoMessage(message.Message ?? "", null, null));
        else
            CoreLogger.Info(message.Message);
    }
}
