using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>
/// Knows which assets a battle needs, by their labels: whatever belongs to a unit or monster carries its id, or the id and "_battle".
/// </summary>
public sealed class BattleAssetsProvider(
    IAssetLoader assetLoader,
    IGameDefinitionDataProvider gameDefinitionDataProvider,
    IPlayersDataProvider playersDataProvider,
    IDeckDataProvider deckDataProvider) : IBattleAssetsProvider
{
    /// <summary>Of the files with the graphs; before it stands whose graph it is.</summary>
    internal const string GraphSuffix = "_behavior";

    const string MiscLabel = "battle_misc";
    const string PowerUpsLabel = "powerUps";
    const string HeroLabel = "hero_trainer";

    /// <summary>Comes by a spell, not with a wave.</summary>
    const string SpellMonster = "monster_miniBossSpell";

    public IReadOnlyList<BehaviorModel> GetBehaviors(string behaviorId)
    {
        var key = behaviorId + GraphSuffix;
        var behaviors = BehaviorSerializerSettings.Parse(behaviorId, assetLoader.GetAsset<TextAsset>(key).Text);

        // Nobody needs the text any more: it may leave with what else the battle has loaded.
        assetLoader.ReleaseAsset(key);
        return behaviors;
    }

    public List<string> GetPreloadLabels() =>
    [
        .. gameDefinitionDataProvider.GetAllDefinitionIds<MonsterDefinition>().SelectMany(LabelsOf),
        HeroLabel,
        MiscLabel,
        PowerUpsLabel,
        .. deckDataProvider.GetDeck().GetOccupiedSlots().SelectMany(unit => LabelsOf(unit.DefinitionId)),
    ];

    public List<string> GetAllBattleAssetLabels() =>
    [
        .. GetPreloadLabels(),
        .. gameDefinitionDataProvider.GetAllDefinitionIds<UnitDefinition>().SelectMany(LabelsOf),
        .. gameDefinitionDataProvider.GetAllDefinitionIds<SpellDefinition>(),
    ];

    public List<string> GetLabelsForContext(MatchContext context)
    {
        HashSet<string> labels = [MiscLabel];
        foreach (var wave in context.Waves)
        {
            labels.UnionWith(wave.Events.OfType<SpawnMonstersWaveEvent>().SelectMany(spawn => LabelsOf(spawn.Monster.DefinitionId)));
            labels.UnionWith(wave.PossibleBosses.SelectMany(LabelsOf));
        }

        if (context.UseSpells)
            labels.UnionWith(LabelsOf(SpellMonster));
        if (context.UsePowerUps)
            labels.Add(PowerUpsLabel);
        foreach (var player in context.Players)
        {
            labels.UnionWith(player.Deck.SelectMany(card => LabelsOf(card.DefinitionId)));
            if (!context.IsPvEBattle)
                labels.Add(player.Hero.DefinitionId);
            if (context.UseSpells)
                labels.UnionWith(player.InitialSpellData.Select(spell => spell.SpellDefinitionId));
        }

        return [.. labels];
    }

    // Both sides of the screen show the castle of the player who holds the device.
    public string GetBackgroundAssetIdOwn() => $"Background_{playersDataProvider.GetOwnPlayer().KitchenStageId}_Own";
    public string GetBackgroundAssetIdEnemy() => $"Background_{playersDataProvider.GetOwnPlayer().KitchenStageId}_Enemy";

    static string[] LabelsOf(string definitionId) => [definitionId, $"{definitionId}_battle"];
}
