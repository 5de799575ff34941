using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>The prices and limits that are the same in every battle.</summary>
public interface IBattleDataProvider
{
    /// <param name="currentUnitCount">The number of units that the player has bought so far.</param>
    int GetUnitSpawnManaCost(int currentUnitCount);

    /// <param name="finalUnitCost">The price of the player's next unit.</param>
    int GetUnitSellReturn(int finalUnitCost, int unitMergeRank);

    int GetMaxUnitMergeRank();
    int GetMaxManaPowerUpLevel();

    /// <summary>In hearts.</summary>
    int GetPlayerStartHealth();

    int GetPlayerStartMana();
    Fix64 GetUnitSellPriceModifier();

    /// <summary>The price of the next level.</summary>
    int GetManaPowerUpCost(int currentLevel);

    /// <summary>The default value until the battle has ended, <see cref="PlayerId.Invalid"/> if nobody has won.</summary>
    PlayerId GetWinningPlayerId();
}

public sealed class BattleDataProvider(BattleModel battleModel) : IBattleDataProvider
{
    const int PlayerStartHealth = 3;
    const int PlayerStartMana = 100;
    const int ManaCostPerUnit = 10;
    const int ManaPowerUpCost = 100;

    static readonly Fix64 UnitSellPriceModifier = (Fix64)0.5f;

    public int GetUnitSpawnManaCost(int currentUnitCount)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(currentUnitCount);
        return ManaCostPerUnit * (currentUnitCount + 1);
    }

    public int GetUnitSellReturn(int finalUnitCost, int unitMergeRank) =>
        (int)(finalUnitCost * UnitSellPriceModifier * (Fix64)CalculateMergeSellBonus(unitMergeRank));

    /// <summary>A factor for the refund, from 1 for a unit that was never merged to 2 for the highest rank.</summary>
    public static float CalculateMergeSellBonus(int unitMergeRank) => unitMergeRank switch
    {
        < 2 => 1f,
        > 6 => 2f,
        _ => (((((unitMergeRank + -1f) * 99f) / 6f) + 1f) / 100f) + 1f,
    };

    public int GetMaxUnitMergeRank() => UnitDefinition.MaxMergeRank;
    public int GetMaxManaPowerUpLevel() => UnitDefinition.MaxManaPowerUpLevel;
    public int GetPlayerStartHealth() => PlayerStartHealth;
    public int GetPlayerStartMana() => PlayerStartMana;
    public Fix64 GetUnitSellPriceModifier() => UnitSellPriceModifier;

    public int GetManaPowerUpCost(int currentLevel) =>
        ManaPowerUpCost + (ManaPowerUpCost * (currentLevel * (currentLevel - 1) / 2));

    public PlayerId GetWinningPlayerId() => battleModel.WinningPlayerId;
}
