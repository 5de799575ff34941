using Quorvel.Core;
using Quorvel.Offline;

namespace Quorvel.Productions;

sealed class ProductionsSaveSection(IProductionDataProvider productions, IProductionService productionService, IDateTimeProvider dateTime) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.Productions;

    public void Gather(OfflineSavegame savegame) => savegame.productions =
    [
        .. productions.GetActiveProductions().Select(production => new OfflineSavegame.ActiveProduction
        {
            id = production.Id,
            sourceId = production.SourceId,
            sourceSlotIndex = production.SourceSlotIndex,
            startedAtEpoch = production.StartedAt.ToEpochSeconds(),
            durationSeconds = production.DurationInSeconds,
        }),
    ];

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration) => restoration.Each(savegame.productions, saved =>
        productionService.UpdateProductions(
        [
            new(
                saved.id,
                saved.sourceId!,
                saved.sourceSlotIndex,
                GetStart(saved.startedAtEpoch),
                TimeSpan.FromSeconds(Math.Max(saved.durationSeconds, 0))),
        ]));

    /// <summary>Clamps the start to the present. Otherwise, a production started while the clock ran ahead would block its slot until that date.</summary>
    DateTime GetStart(long epoch) => DateTimeExtensions.FromEpochSeconds(epoch) is var start && start < dateTime.UtcNow ? start : dateTime.UtcNow;
}
