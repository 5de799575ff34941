using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Holds how the battle ended.</summary>
public sealed class BattleModel
{
    /// <summary>Nobody until the battle is decided.</summary>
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
