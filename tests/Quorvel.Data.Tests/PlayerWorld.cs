using Quorvel.Core;

namespace Quorvel.Data.Tests;

/// <summary>A player with the services for resources, and a clock that the test controls.</summary>
sealed class PlayerWorld : IDateTimeWrapper
{
    readonly Clock clock;

    public PlayerWorld()
    {
        Time = new DateTimeProvider(this);
        clock = new Clock(Time);
        Hub.WatchAll(Messages.Add, this);

        var own = new Player { PlayerId = new PlayerId("OFFLINE") };
        Players = new PlayersModel { Players = { [own.PlayerId] = own }, OwnPlayerId = own.PlayerId };

        Limits = new LimitDataProvider(LimitModel, Definitions);
        LimitService = new LimitService(LimitModel, Limits, Hub);
        Resources = new ResourcesDataProvider(
            Definitions, ResourcesModel, new PlayersDataProvider(Players, Time), Time, new Lazy<IReadOnlyList<ITraitHandler>>(TraitHandlers));
        ResourceService = new ResourceService(Hub, ResourcesModel, Resources, Definitions, clock, Time, Limits);
    }

    public DateTime UtcNow { get; private set; } = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
    public DateTimeProvider Time { get; }
    public MessageHubService Hub { get; } = new(new CoreMessageHubMainChannel());
    public List<IMessage> Messages { get; } = [];
    public GameDefinitionModel Definitions { get; } = new();
    public PlayersModel Players { get; }
    public LimitModel LimitModel { get; } = new();
    public LimitDataProvider Limits { get; }
    public LimitService LimitService { get; }
    public List<ITraitHandler> TraitHandlers { get; } = [];
    public ResourcesModel ResourcesModel { get; } = new();
    public ResourcesDataProvider Resources { get; }
    public ResourceService ResourceService { get; }

    public ResourceDefinition Define(string resourceId, params List<ITrait> traits)
    {
        var definition = Definitions.GetOrCreate<ResourceDefinition>(resourceId);
        definition.Traits = traits;
        return definition;
    }

    /// <summary>Sets the player's amount of a resource, as a record would.</summary>
    public void Own(string resourceId, long amount, params List<ITraitData> traitData) =>
        ResourceService.InitResource(new ResourceVO(Definitions.GetOrCreate<ResourceDefinition>(resourceId), amount), traitData);

    public void Wait(double seconds)
    {
        UtcNow += TimeSpan.FromSeconds(seconds);
        clock.Tick();
    }

    public T LastMessage<T>() => Messages.OfType<T>().Last();
}
