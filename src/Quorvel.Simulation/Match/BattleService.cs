using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Holds the outcome of the battle.</summary>
public sealed class BattleModel
{
    /// <summary>The default value until the battle has ended, <see cref="PlayerId.Invalid"/> if nobody has won.</summary>
    public PlayerId WinningPlayerId { get; set; }
}

public interface IBattleService
{
    void SetBattleWinnerPlayerId(PlayerId winningPlayerId);
}

public sealed class BattleService(BattleModel model) : IBattleService
{
    public void SetBattleWinnerPlayerId(PlayerId winningPlayerId) => model.WinningPlayerId = winningPlayerId;
}
