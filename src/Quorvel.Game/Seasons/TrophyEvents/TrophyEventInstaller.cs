using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Offline;
using Quorvel.Records;

namespace Quorvel.TrophyEvents;

public sealed class TrophyEventInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<TrophyEventModel>().OnlyFor<TrophyEventService, TrophyEventDataProvider>();
        b.Bind<TrophyEventService>().ToInterfaces();
        b.Bind<TrophyEventDataProvider>().ToInterfaces();
        b.Bind<TrophyEventProtoHandler>().ToInterfaces();
        b.Bind<TrophyEventSaveSection>().ToInterfaces();
    }
}

sealed class TrophyEventProtoHandler(ITrophyEventService service) : BaseProtoHandler<TrophyEventStateDto>
{
    protected override void Handle(TrophyEventStateDto message, bool isSocketPush) => service.UpdateState(
        new(message.CurrentProgress, message.Active, message.EndsAt, message.LastRewardClaimed, message.LastProgress));
}

sealed class TrophyEventSaveSection(ITrophyEventDataProvider trophyEvent, ITrophyEventService service) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.TrophyEvent;

    public void Gather(OfflineSavegame savegame) => savegame.trophyEvent = trophyEvent.GetEventState() is { } state
        ? new()
        {
            isActive = state.IsActive,
            endsAtEpoch = state.EndsAt == DateTime.MinValue ? 0 : state.EndsAt.ToEpochSeconds(),
            currentProgress = state.CurrentProgress,
            lastProgress = state.LastProgress,
            lastRewardClaimed = state.LastRewardClaimed,
        }
        : new();

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        if (savegame.trophyEvent is { endsAtEpoch: not 0 } saved)
            service.UpdateState(new(
                saved.currentProgress,
                saved.isActive,
                service.Limit(DateTimeExtensions.FromEpochSeconds(saved.endsAtEpoch), saved.isActive),
                saved.lastRewardClaimed,
                saved.lastProgress));
        else
            service.InitializeOfflineMode();
    }
}
