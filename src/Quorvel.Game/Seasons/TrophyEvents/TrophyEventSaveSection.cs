using Quorvel.Core;
using Quorvel.Offline;

namespace Quorvel.TrophyEvents;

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
