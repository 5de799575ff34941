using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Quests;

/// <summary>Binds the career and the counting of its tasks.</summary>
public sealed class QuestInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<QuestModel>().OnlyFor<QuestService, QuestDataProvider>();
        b.Bind<QuestDataProvider>().ToInterfaces();
        b.Bind<QuestService>().ToInterfaces();
        b.Bind<QuestlineTaskListener>().ToInterfaces();
        b.Bind<QuestlinesSaveSection>().ToInterfaces();
        b.Bind<QuestlineProtoHandler>().ToInterfaces();
        b.Bind<QuestlinesProtoHandler>().ToInterfaces();
    }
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
