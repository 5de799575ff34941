using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.TrophyEvents;

public sealed class TrophyEventInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<TrophyEventModel>().OnlyFor<TrophyEventService, TrophyEventDataProvider>();
        b.Bind<TrophyEventService>().ToInterfaces();
        b.Bind<TrophyEventDataProvider>().ToInterfaces();
        b.Bind<TrophyEventProtoHandler>().ToInterfaces();
        b.Bind<TrophyEventSaveSection>().ToInterfaces();
    }
}

sealed class TrophyEventProtoHandler(ITrophyEventService service) : BaseProtoHandler<TrophyEventStateDto>
{
    protected override void Handle(TrophyEventStateDto message, bool isSocketPush) => service.UpdateState(
        new(message.CurrentProgress, message.Active, message.EndsAt, message.LastRewardClaimed, message.LastProgress));
}
