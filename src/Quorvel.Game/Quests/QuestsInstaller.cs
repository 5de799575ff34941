using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Quests;

public sealed class QuestsInstaller : Installer
{
    public override void Install(Binder b)
    {
        b.BindAllOf<ITaskHandler>(typeof(QuestsInstaller).Assembly);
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

        b.Bind<QuestModel>().OnlyFor<QuestService, QuestDataProvider>();
        b.Bind<QuestDataProvider>().ToInterfaces();
        b.Bind<QuestService>().ToInterfaces();
        b.Bind<QuestlineTaskListener>().ToInterfaces();
        b.Bind<QuestlinesSaveSection>().ToInterfaces();
        b.Bind<QuestlineProtoHandler>().ToInterfaces();
        b.Bind<QuestlinesProtoHandler>().ToInterfaces();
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

sealed class QuestlineProtoHandler(QuestConverterService converter, IQuestService quests) : BaseProtoHandler<QuestlineDto>
{
    protected override void Handle(QuestlineDto message, bool isSocketPush) => quests.UpdateQuestline(converter.Convert(message));
}

sealed class QuestlinesProtoHandler(QuestConverterService converter, IQuestService quests) : BaseProtoHandler<QuestlinesDto>
{
    protected override void Handle(QuestlinesDto message, bool isSocketPush) =>
        message.Questlines.ForEach(questline => quests.UpdateQuestline(converter.Convert(questline)));
}
