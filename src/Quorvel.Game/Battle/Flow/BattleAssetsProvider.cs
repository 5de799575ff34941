using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Finds the labels of the assets that a battle needs. Assets of a unit or monster are labelled with its ID, or with its ID and "_battle".</summary>
public sealed class BattleAssetsProvider(
    IAssetLoader assetLoader,
    IGameDefinitionDataProvider gameDefinitionDataProvider,
    IPlayersDataProvider playersDataProvider,
    IDeckDataProvider deckDataProvider) : IBattleAssetsProvider
{
    /// <summary>Suffix of the files with behaviour graphs, after the ID of the unit or monster.</summary>
    internal const string GraphSuffix = "_behavior";

    const string MiscLabel = "battle_misc";
    const string PowerUpsLabel = "powerUps";
    const string HeroLabel = "hero_trainer";

    /// <summary>Spawned by a spell, not by a wave.</summary>
    const string SpellMonster = "monster_miniBossSpell";

    public IReadOnlyList<BehaviorModel> GetBehaviors(string behaviorId)
    {
        var key = behaviorId + GraphSuffix;
        var behaviors = BehaviorSerializerSettings.Parse(behaviorId, assetLoader.GetAsset<TextAsset>(key).Text);

        // The text is no longer needed, and may be unloaded with the battle's other assets.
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

    // Both halves of the screen show the castle of the local player.
    public string GetBackgroundAssetIdOwn() => $"Background_{playersDataProvider.GetOwnPlayer().KitchenStageId}_Own";
    public string GetBackgroundAssetIdEnemy() => $"Background_{playersDataProvider.GetOwnPlayer().KitchenStageId}_Enemy";

    static string[] LabelsOf(string definitionId) => [definitionId, $"{definitionId}_battle"];
}
