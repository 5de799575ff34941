using Quorvel.Core;
using Quorvel.Productions;

namespace Quorvel.Tests.Productions;

public sealed class ProductionTests : IDateTimeWrapper
{
    static readonly DateTime Noon = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    readonly ProductionsModel model = new();
    readonly MessageHubService messageHub = new(new CoreMessageHubMainChannel());
    readonly ProductionService service;
    readonly ProductionDataProvider store;

    public ProductionTests()
    {
        service = new(model, new DateTimeProvider(this), messageHub);
        store = new(model);
    }

    public DateTime UtcNow { get; private set; } = Noon;

    static Production Job(string source = "oven", int slot = 0, double seconds = 60) => new(source, slot, Noon, TimeSpan.FromSeconds(seconds));

    [Theory]
    [InlineData(28_800, 0, 0f, false)]
    [InlineData(28_800, 7_200, 0.25f, false)]
    [InlineData(1_000_000, 999_998, 0.999998f, false)]
    [InlineData(10_000_000, 9_999_995, 0.9999995f, true)]
    [InlineData(28_800, 28_800, 1f, true)]
    [InlineData(28_800, 8_000_000, 1f, true)]
    [InlineData(0, 0, 1f, true)]
    [InlineData(0, 5, 1f, true)]
    [InlineData(28_800, -14_400, -0.5f, false)]
    public void Progress_follows_from_the_clock(double duration, double elapsed, float finished, bool isFinished)
    {
        var production = Job(seconds: duration);
        service.UpdateProduction(production);
        UtcNow = Noon.AddSeconds(elapsed);

        Assert.Equal(finished, service.CalculateFinishPercentage(production));
        Assert.Equal(isFinished, service.IsProductionFinished("oven", 0));
        Assert.Equal(TimeSpan.FromSeconds(elapsed), service.GetCurrentProductionRuntime("oven", 0));
    }

    [Fact]
    public void A_slot_holds_one_production_and_only_single_updates_are_published()
    {
        List<string> updates = [];
        messageHub.Subscribe<ProductionMessages.ProductionUpdated>(message => updates.Add($"{message.SourceId} {message.SourceSlotIndex}"), this);
        Production stays = Job("cellar"), replaced = Job(), later = Job(), other = Job(slot: 1);

        service.UpdateProductions([stays, replaced]);
        service.UpdateProductions([replaced, later]);
        service.UpdateProduction(other);

        Assert.Equal([stays, later, other], store.GetActiveProductions());
        Assert.Equal(["oven 1"], updates);

        service.RemoveProduction(replaced);
        service.RemoveProduction("oven", 7);
        service.RemoveProduction("attic", 0);
        Assert.Equal([stays, other], store.GetActiveProductions());
        Assert.Null(store.GetProductionForSourceAndSlot("oven", 0));
        Assert.Equal((TimeSpan.Zero, false), (service.GetCurrentProductionRuntime("oven", 0), service.IsProductionFinished("oven", 0)));
        Assert.Single(updates);
    }

    [Fact]
    public void Querying_a_source_without_productions_does_not_add_any()
    {
        store.GetProductionsForSource("attic").Add(0, Job("attic"));
        Assert.Empty(store.GetActiveProductions());
    }
}
