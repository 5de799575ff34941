using Quorvel.Core;

namespace Quorvel.Data;

public static class GameDesignMessages
{
    /// <summary>The game design has been loaded or reloaded.</summary>
    public sealed record GameDesignDefinitionUpdated : IMessage;
}

public interface IGameDefinitionService
{
    /// <summary>Removes definitions that the game data refers to without describing them.</summary>
    void RemoveUndescribed();

    /// <summary>Completes an update of the game design, after all definitions have been converted.</summary>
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
