using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Start;

/// <summary>Installs the processing of server records. Each feature binds the handlers of its own records.</summary>
public sealed class NetworkRequestsInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<NetworkModel>();
        b.Bind<GameExceptionService>();
        b.Bind<ProtoHandlerService>();
        b.Bind<VoidProtoHandler>().ToInterfaces();
        b.Bind<GameDesignCacheHandler>().Eager();
        b.Bind<GameDesignResponseProtoHandler>().ToInterfaces();

        b.Bind<DefinitionConverterService>();
        b.Bind<AllianceConverterService>().ToSelfAndInterfaces();
        b.Bind<ArenaConverterService>().ToSelfAndInterfaces();
        b.Bind<BattleExperienceLevelsConverterService>().ToSelfAndInterfaces();
        b.Bind<ConstantsConverterService>().ToSelfAndInterfaces();
        b.Bind<GlobalConstantsConverterService>().ToSelfAndInterfaces();
        b.Bind<InventoryConverterService>().ToSelfAndInterfaces();
        b.Bind<KitchenStageConverterService>().ToSelfAndInterfaces();
        b.Bind<LadderConverterService>().ToSelfAndInterfaces();
        b.Bind<LimitConverterService>().ToSelfAndInterfaces();
        b.Bind<MonsterConverterService>().ToSelfAndInterfaces();
        b.Bind<PlayerConverterService>().ToSelfAndInterfaces();
        b.Bind<PoolTaskConverterService>();
        b.Bind<PowerUpConverterService>().ToSelfAndInterfaces();
        b.Bind<QuestConverterService>().ToSelfAndInterfaces();
        b.Bind<ResourcesConverterService>().ToSelfAndInterfaces();
        b.Bind<RewardConverterService>().ToSelfAndInterfaces();
        b.Bind<RoomConverterService>().ToSelfAndInterfaces();
        b.Bind<ShopConverterService>().ToSelfAndInterfaces();
        b.Bind<SpellConverterService>().ToSelfAndInterfaces();
        b.Bind<TaskConverterService>();
        b.Bind<TaskPoolConverterService>().ToSelfAndInterfaces();
        b.Bind<TextValidationConverterService>().ToSelfAndInterfaces();
        b.Bind<TrophyEventConverterService>().ToSelfAndInterfaces();
        b.Bind<UnitConverterService>().ToSelfAndInterfaces();
        b.Bind<VideoRewardConverterService>().ToSelfAndInterfaces();
        b.Bind<WaveConverterService>().ToSelfAndInterfaces();
    }
}
