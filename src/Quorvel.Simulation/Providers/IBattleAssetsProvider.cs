namespace Quorvel.Simulation;

/// <summary>Provides the behaviour graphs and asset labels of a battle. The simulation only uses the graphs.</summary>
public interface IBattleAssetsProvider
{
    IReadOnlyList<BehaviorModel> GetBehaviors(string behaviorId);
    List<string> GetAllBattleAssetLabels();
    string GetBackgroundAssetIdOwn();
    string GetBackgroundAssetIdEnemy();
    List<string> GetLabelsForContext(MatchContext context);
    List<string> GetPreloadLabels();
}
