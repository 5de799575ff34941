namespace Quorvel.Simulation;

/// <summary>The stored behaviour graphs, and what else a battle loads. The battle itself asks for the graphs only.</summary>
public interface IBattleAssetsProvider
{
    IReadOnlyList<BehaviorModel> GetBehaviors(string behaviorId);
    List<string> GetAllBattleAssetLabels();
    string GetBackgroundAssetIdOwn();
    string GetBackgroundAssetIdEnemy();
    List<string> GetLabelsForContext(MatchContext context);
    List<string> GetPreloadLabels();
}
