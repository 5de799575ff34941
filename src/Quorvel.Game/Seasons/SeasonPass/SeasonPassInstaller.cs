using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Offline;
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

/// <summary>The season and both of its ladders. They come back together: if the season has run out meanwhile, all three begin anew.</summary>
sealed class SeasonPassSaveSection(
    ISeasonPassLadderDataProvider seasonPass,
    ISeasonPassService service,
    ISeasonPassFreeLadderDataProvider free,
    ISeasonPassFreeLadderService freeService,
    ISeasonPassPremiumLadderDataProvider premium,
    ISeasonPassPremiumLadderService premiumService) : IOfflineSaveSection
{
    public RestoreOrder Order => RestoreOrder.SeasonPass;

    public void Gather(OfflineSavegame savegame)
    {
        savegame.season = new()
        {
            id = seasonPass.GetSeasonName(),
            iteration = seasonPass.GetSeasonIteration(),
            endDateEpoch = seasonPass.GetEndTime().ToEpochSeconds(),
        };
        savegame.freeSeasonPassProgress = SavedLadderProgress.Of(free.GetLadderProgress());
        savegame.premiumSeasonPassProgress = SavedLadderProgress.Of(premium.GetLadderProgress());
    }

    public void Restore(OfflineSavegame savegame, SaveRestoration restoration)
    {
        SavedLadderProgress.Restore(savegame.freeSeasonPassProgress, free.GetLadderDefinition(), freeService, restoration);
        SavedLadderProgress.Restore(savegame.premiumSeasonPassProgress, premium.GetLadderDefinition(), premiumService, restoration);
        if (savegame.season is not { id.Length: > 0 } saved)
            return;

        service.SetSeason(saved.id, saved.iteration, DateTimeExtensions.FromEpochSeconds(saved.endDateEpoch));
        if (seasonPass.IsSeasonExpired())
            service.RequestSeasonPass(null);
    }
}
