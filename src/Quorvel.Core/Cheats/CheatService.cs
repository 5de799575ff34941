namespace Quorvel.Core;

/// <summary>A debug command offered by the game server.</summary>
public sealed class Cheat
{
    public required string Name { get; init; }
    public string? Description { get; init; }
    public Dictionary<string, CheatParam> Params { get; } = [];
}

public sealed class CheatParam
{
    public required string Id { get; init; }
    public string? DefaultValue { get; init; }
    public List<string>? PossibleValues { get; init; }
}

public sealed class CheatModel
{
    public Dictionary<string, Cheat> Cheats { get; } = [];
}

public interface ICheatService
{
    void UpdateCheats(List<Cheat> cheats);
    void Execute(string cheat, Dictionary<string, object> parameters, Action? onSuccess);
}

public sealed class CheatService(CheatModel model) : ICheatService
{
    public void UpdateCheats(List<Cheat> cheats)
    {
        foreach (var cheat in cheats)
            model.Cheats.Add(cheat.Name, cheat);
    }

    /// <summary>Cheats run on the server. Without one, this only reports success.</summary>
    public void Execute(string cheat, Dictionary<string, object> parameters, Action? onSuccess) => onSuccess?.Invoke();
}
