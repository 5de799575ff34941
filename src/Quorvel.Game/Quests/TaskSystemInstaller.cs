using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Quests;

/// <summary>Binds the task handlers and the task pools.</summary>
public sealed class TaskSystemInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.BindAllOf<ITaskHandler>(typeof(TaskSystemInstaller).Assembly);
        b.Bind<TaskDataProvider>().ToInterfaces();
        b.Bind<TaskUpdateService>().ToInterfaces();

        b.Bind<PoolTaskModel>().OnlyFor<TaskPoolService, TaskPoolDataProvider>();
        b.Bind<TaskPoolService>().ToInterfaces();
        b.Bind<TaskPoolDataProvider>().ToInterfaces();
        b.Bind<TaskPoolRefill>().ToInterfaces();
        b.Bind<TaskPoolEventListener>().ToInterfaces();
        b.Bind<PoolTasksSaveSection>().ToInterfaces();
        b.Bind<PoolTaskListProtoHandler>().ToInterfaces();
        b.Bind<PoolTaskProtoHandler>().ToInterfaces();
    }
}

sealed class PoolTaskListProtoHandler(PoolTaskConverterService converter, ITaskPoolService pools) : BaseProtoHandler<PoolTaskListDto>
{
    protected override void Handle(PoolTaskListDto message, bool isSocketPush) => pools.InitState(message.PoolTasks.ConvertAll(converter.Convert));
}

sealed class PoolTaskProtoHandler(PoolTaskConverterService converter, ITaskPoolService pools) : BaseProtoHandler<PoolTaskDto>
{
    protected override void Handle(PoolTaskDto message, bool isSocketPush) => pools.AddOrUpdateTask(converter.Convert(message));
}
