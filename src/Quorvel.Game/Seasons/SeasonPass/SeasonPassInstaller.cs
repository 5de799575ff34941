using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.SeasonPass;

public sealed class SeasonPassInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<SeasonPassFreeLadderService>().ToInterfaces();
        b.Bind<SeasonPassPremiumLadderService>().ToInterfaces();
        b.Bind<SeasonPassFreeLadderDataProvider>().ToInterfaces();
        b.Bind<SeasonPassPremiumLadderDataProvider>().ToInterfaces();
        b.Bind<SeasonPassLadderDataProvider>().ToInterfaces();
        b.Bind<SeasonPassFreeLadderModel>().OnlyFor<SeasonPassFreeLadderService, SeasonPassFreeLadderDataProvider>();
        b.Bind<SeasonPassPremiumLadderModel>().OnlyFor<SeasonPassPremiumLadderService, SeasonPassPremiumLadderDataProvider>();
        b.Bind<SeasonPassFreeLadderListener>().ToInterfaces();
        b.Bind<SeasonPassPremiumLadderListener>().ToInterfaces();
        b.Bind<SeasonPassModel>().OnlyFor<SeasonPassLadderDataProvider, SeasonPassProtoHandler, SeasonPassService>();
        b.Bind<SeasonPassService>().ToInterfaces();
        b.Bind<SeasonPassProtoHandler>().ToInterfaces();
        b.Bind<SeasonPassSaveSection>().ToInterfaces();
    }
}

sealed class SeasonPassProtoHandler(SeasonPassModel model) : BaseProtoHandler<SeasonPassEventDto>
{
    protected override void Handle(SeasonPassEventDto message, bool isSocketPush) =>
        (model.SeasonPassIteration, model.Season, model.EndTime) = (message.SeasonPassIteration, message.Season, message.EndsAt);
}
