using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Ladders;

public sealed class LadderInstaller : Installer
{
    public override void Install(Binder b)
    {
        b.Bind<ArenaLadderService>().ToInterfaces();
        b.Bind<ArenaLadderDataProvider>().ToInterfaces();
        b.Bind<ArenaLadderModel>().OnlyFor<ArenaLadderService, ArenaLadderDataProvider>();
        b.Bind<ArenaLadderListener>().ToInterfaces();
        b.Bind<PveLadderService>().ToInterfaces();
        b.Bind<PveLadderDataProvider>().ToInterfaces();
        b.Bind<PveLadderModel>().OnlyFor<PveLadderService, PveLadderDataProvider>();
        b.Bind<PveLadderListener>().ToInterfaces();
        b.Bind<ArenaLadderSaveSection>().ToInterfaces();
        b.Bind<PveLadderSaveSection>().ToInterfaces();
        b.Bind<LadderProgressProtoHandler>().ToInterfaces();
    }
}

sealed class LadderProgressProtoHandler(
    IArenaLadderService arenaService, IArenaLadderDataProvider arenaLadder, IPveLadderService pveService, IPveLadderDataProvider pveLadder)
    : BaseProtoHandler<LadderProgressDto>
{
    protected override void Handle(LadderProgressDto message, bool isSocketPush)
    {
        // The season pass is not there yet, but the start of the game already speaks of it.
        if (message.LadderId is LadderIds.SeasonPassFree or LadderIds.SeasonPassPremium)
            return;

        (ILadderService Service, ILadderDataProvider Ladder) found = message.LadderId switch
        {
            LadderIds.Arena => (arenaService, arenaLadder),
            LadderIds.Pve => (pveService, pveLadder),
            _ => throw new NotImplementedException($"Ladder with ID: {message.LadderId} is not implemented yet."),
        };
        found.Service.UpdateMaxProgress(message.MaxProgress);
        found.Service.UpdateCurrentClaimedStep(found.Ladder.GetStep(message.CurrentClaimedStepId!));
    }
}
