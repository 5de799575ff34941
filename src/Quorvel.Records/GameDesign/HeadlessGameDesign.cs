using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>Loads the game design for programs without a container: tools, tests, and battles without a window.</summary>
public static class HeadlessGameDesign
{
    public static async Task<GameDefinitionModel> Load(string gameDesignResponse)
    {
        var response = JsonConvert.DeserializeObject<GameDesignResponse>(gameDesignResponse, DataMapper.JsonSettings)
            ?? throw new InvalidDataException("The text does not contain a game design.");
        var definitions = new GameDefinitionModel();
        var gameDefinitions = new GameDefinitionService(definitions, new MessageHubService(new CoreMessageHubMainChannel()));
        await CreateConverters(definitions).ConvertDefinitions(response.Content, gameDefinitions);
        return definitions;
    }

    public static DefinitionConverterService CreateConverters(IGameDefinitionDataProvider definitions)
    {
        var resources = new ResourcesConverterService(definitions, [new LadderResourceTraitConverter(), new UnitCardResourceTraitConverter(definitions)]);
        var rewards = new RewardConverterService(definitions);
        var tasks = new TaskConverterService(definitions);
        return new DefinitionConverterService(
        [
            new AllianceConverterService(definitions, resources),
            new ArenaConverterService(definitions, resources, rewards),
            new BattleExperienceLevelsConverterService(definitions),
            new ConstantsConverterService(),
            new GlobalConstantsConverterService(definitions),
            new InventoryConverterService(definitions, resources, rewards),
            new KitchenStageConverterService(definitions),
            new LadderConverterService(definitions, rewards),
            new LimitConverterService(definitions),
            new MonsterConverterService(definitions),
            new PlayerConverterService(definitions),
            new PowerUpConverterService(definitions),
            new QuestConverterService(definitions, tasks, rewards),
            resources,
            rewards,
            new RoomConverterService(definitions, resources),
            new ShopConverterService(definitions),
            new SpellConverterService(definitions, resources),
            new TaskPoolConverterService(definitions, tasks, rewards),
            new TextValidationConverterService(definitions),
            new TrophyEventConverterService(definitions, rewards),
            new UnitConverterService(definitions),
            new VideoRewardConverterService(definitions, rewards),
            new WaveConverterService(definitions),
        ]);
    }
}
