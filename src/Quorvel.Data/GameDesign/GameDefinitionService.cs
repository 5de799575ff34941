using Quorvel.Core;

namespace Quorvel.Data;

public static class GameDesignMessages
{
    /// <summary>All game design is in place, or in place anew.</summary>
    public sealed record GameDesignDefinitionUpdated : IMessage;
}

public interface IGameDefinitionService
{
    /// <summary>Leaves out what the game data name without describing it.</summary>
    void RemoveUndescribed();

    /// <summary>Closes an update of the game design: by now all definitions are converted.</summary>
    void UpdateGameDefinition(ConstantsDefinition? constants);
}

public sealed class GameDefinitionService(GameDefinitionModel model, IMessageHubService messageHub) : IGameDefinitionService
{
    public void RemoveUndescribed() => model.RemoveUndescribed();

    public void UpdateGameDefinition(ConstantsDefinition? constants)
    {
        model.Constants = constants;
        messageHub.Publish(new GameDesignMessages.GameDesignDefinitionUpdated());
    }
}
