namespace Quorvel.TrophyEvents;

public interface ITrophyEventDataProvider
{
    TrophyEventState? GetEventState();
    bool HasEventState();
}

public sealed class TrophyEventDataProvider(TrophyEventModel model) : ITrophyEventDataProvider
{
    public TrophyEventState? GetEventState() => model.State;
    public bool HasEventState() => model.HasData;
}
