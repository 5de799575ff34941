using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Records;

namespace Quorvel.Alerts;

/// <summary>Reloads the client at the server's request, after a random delay so that not all clients reload at once.</summary>
sealed class ClientReloadPushProtoHandler(
    IMessageHubService messageHub, ICoroutineService coroutines, IApplicationService application, ICacheDataProvider cache) : BaseProtoHandler<ClientReloadPush>
{
    const string TextKeyPrefix = "Base.";

    protected override void Handle(ClientReloadPush message, bool isSocketPush)
    {
        int delay = message.MaxDelay > 0 ? Random.Shared.Next(message.MaxDelay) : 0;
        if (string.IsNullOrEmpty(message.Message))
        {
            coroutines.StartCoroutine(ReloadDelayedWithoutMessage(delay, message));
            return;
        }

        string text = message.Message.StartsWith(TextKeyPrefix, StringComparison.Ordinal) ? Loca.GetText(message.Message) : message.Message;
        coroutines.StartCoroutine(ShowMessageDelayedAndReloadClient(delay, text, message));
    }

    IEnumerator ReloadDelayedWithoutMessage(int delay, ClientReloadPush push)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        ReloadClient(push);
    }

    IEnumerator ShowMessageDelayedAndReloadClient(int delay, string message, ClientReloadPush push)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        messageHub.Publish(new AlertMessages.ShowInfoMessage(message, Loca.GetText(LocaKeys.Base.Generic.Reload), () => ReloadClient(push)));
    }

    void ReloadClient(ClientReloadPush push)
    {
        if (push.ClearGdCache)
            cache.DeleteCachedData<GameDesignResponse>();
        if (push.ClearLocaCache)
            cache.DeleteCachedData<LocaResponse>();
        application.Reload(ReloadReason.AdminToolReload);
    }
}
