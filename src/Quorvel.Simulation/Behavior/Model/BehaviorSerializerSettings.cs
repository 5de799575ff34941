using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Quorvel.Simulation;

/// <summary>
/// Reads and writes behaviour graphs as JSON in which every node has a type name. Only the types listed below are accepted, so that a file
/// cannot load any other type.
/// </summary>
public static class BehaviorSerializerSettings
{
    const string Assembly = "Battle.Model";
    const string Namespace = "Game.Features.Battle.Model";

    static readonly Dictionary<string, Type> Types = [];

    static readonly Dictionary<Type, string> Names;

    static BehaviorSerializerSettings()
    {
        AddFamily(
            "General", typeof(AttackDefinition), typeof(ConcatEntitiesDefinition), typeof(DelayDefinition), typeof(ForEachEntityDefinition),
            typeof(IfConditionDefinition), typeof(StartDefinition));
        AddFamily(
            "Values", typeof(BalancingValueDefinition), typeof(ClampValueDefinition), typeof(CompareValuesDefinition),
            typeof(ConvertSecondsToTicksDefinition), typeof(CountListLengthDefinition), typeof(InvertValueDefinition),
            typeof(MathOperationDefinition), typeof(ValueChoiceDefinition), typeof(ValueDefinition));
        AddFamily(
            "Getter", typeof(DoesEntityExistDefinition), typeof(EntityDataDefinition), typeof(GetAdjacentTargetOnPathDefinition),
            typeof(GetAttackDamageDefinition), typeof(GetConnectedUnitsDefinition), typeof(GetCurrentTickDefinition),
            typeof(GetCurrentWaveDefinition), typeof(GetEntitiesFromIdsDefinition), typeof(GetEntityDefinition),
            typeof(GetEntityIdDefinition), typeof(GetEntityIdsDefinition), typeof(GetHealthDefinition),
            typeof(GetLastCreatedUnitSpawnDataDefinition), typeof(GetModifierDefinition), typeof(GetMonsterBaseHealthDefinition),
            typeof(GetPathLengthDefinition), typeof(GetRandomPathDefinition), typeof(GetRelativePositionDefinition),
            typeof(GetStringFromIntDefinition), typeof(GetTargetsDefinition), typeof(HasBehaviorDefinition), typeof(HasModifierDefinition),
            typeof(IsBigTargetDefinition), typeof(IsBossAliveDefinition), typeof(IsBossPhaseDefinition), typeof(IsPvEDefinition),
            typeof(PlayerEntityDefinition), typeof(RandomDefinition), typeof(RandomUnitSpawnDataDefinition), typeof(SelfEntityDefinition));
        AddFamily(
            "Filters", typeof(AgeFilterDefinition), typeof(BehaviorFilterDefinition), typeof(DefinitionIdFilterDefinition),
            typeof(ExcludeEntityFilterDefinition), typeof(HealthFilterDefinition), typeof(MergeRankFilterDefinition),
            typeof(ModifierFilterDefinition), typeof(MonsterCategoryFilterDefinition), typeof(PathPositionFilterDefinition),
            typeof(RandomFilterDefinition), typeof(RangeFilterDefinition), typeof(TargetFilterDefinition),
            typeof(UnitNeighborFilterDefinition));
        AddFamily(
            "Events", typeof(IsDeadDefinition), typeof(OnAttackDamageChangedDefinition), typeof(OnBossPhaseChangedDefinition),
            typeof(OnDamageTakenDefinition), typeof(OnDestroyDefinition), typeof(OnHeroAbilityUsedDefinition),
            typeof(OnManaPowerUpChangedDefinition), typeof(OnMonsterSpawnedDefinition), typeof(OnNextWaveStartedDefinition),
            typeof(OnPowerUpLevelChangedDefinition), typeof(OnPowerUpShieldChangedDefinition), typeof(OnSpellUsedDefinition),
            typeof(OnTargetReachedDefinition), typeof(OnUnitRemovedDefinition), typeof(OnUnitSpawnedDefinition),
            typeof(VisualEffectDefinition));
        AddFamily("Debug", typeof(DebugLogDefinition));
        AddFamily(
            "Actions", typeof(AddBehaviorDefinition), typeof(AddComponentDefinition), typeof(AddImmunityDefinition),
            typeof(AddModifierDefinition), typeof(ApplyDamageDefinition), typeof(ChangeUnitLevelDefinition),
            typeof(CreateProjectileDefinition), typeof(DestroyDefinition), typeof(MergeRankDefinition), typeof(MergeUnitsDefinition),
            typeof(RegisterMonsterForSpawnDefinition), typeof(RemoveBehaviorDefinition), typeof(RemoveModifierDefinition),
            typeof(SetPathPositionDefinition), typeof(SetTargetEntityIdDefinition), typeof(ShuffleUnitsDefinition),
            typeof(SpawnPathEffectDefinition), typeof(SpawnProjectileDefinition), typeof(SpawnUnitDefinition),
            typeof(TriggerAnimationDefinition), typeof(TriggerSpellAnimationDefinition));
        AddFamily("Variables", typeof(DeleteVariableDefinition), typeof(ReadVariableDefinition), typeof(SetVariableDefinition));
        Names = Types.ToDictionary(entry => entry.Value, entry => entry.Key);
    }

    public static JsonSerializerSettings Settings { get; } = new()
    {
        // Only nodes need type names, which BehaviorModel.NodeDefinitions enables. Those of other objects are ignored.
        TypeNameHandling = TypeNameHandling.None,
        SerializationBinder = new Binder(),
        Formatting = Formatting.Indented,
    };

    /// <summary>Parses the graphs of one behaviour. Errors name the behaviour and the position in the text.</summary>
    public static List<BehaviorModel> Parse(string behaviorId, string json)
    {
        try
        {
            return JsonConvert.DeserializeObject<List<BehaviorModel>>(json, Settings) ?? throw new JsonException("The text is empty.");
        }
        catch (JsonException exception)
        {
            throw new BehaviorException($"Behavior {behaviorId}: {exception.Message}", exception);
        }
    }

    static void AddFamily(string family, params Type[] definitions)
    {
        foreach (var definition in definitions)
            Types.Add($"{Namespace}.Definitions.{family}.{definition.Name}", definition);
    }

    sealed class Binder : ISerializationBinder
    {
        public Type BindToType(string? assemblyName, string typeName) =>
            assemblyName == Assembly && Types.TryGetValue(typeName, out var type)
                ? type
                : throw new JsonSerializationException($"There is no node class {typeName}, {assemblyName}.");

        public void BindToName(Type serializedType, out string? assemblyName, out string? typeName)
        {
            assemblyName = Assembly;
            typeName = Names[serializedType];
        }
    }
}
