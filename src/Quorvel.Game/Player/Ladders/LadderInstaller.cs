using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Ladders;

public sealed class LadderInstaller : Installer
{
    public override void InstallBindings(Binder b)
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
        b.Bind<LadderResourceTraitConverter>().ToInterfaces();
        b.Bind<LadderProgressProtoHandler>().ToInterfaces();
    }
}

sealed class LadderProgressProtoHandler(IReadOnlyList<ILadderService> ladders, IGameDefinitionDataProvider definitions)
    : BaseProtoHandler<LadderProgressDto>
{
    protected override void Handle(LadderProgressDto message, bool isSocketPush)
    {
        var ladder = ladders.FirstOrDefault(ladder => ladder.GetLadderId() == message.LadderId)
            ?? throw new NotImplementedException($"Ladder with ID: {message.LadderId} is not implemented yet.");
        var definition = definitions.Get<LadderDefinition>(message.LadderId!);

        // Both season pass ladders are climbed with the same tokens, but players without the premium pass only receive the free one's progress.
        foreach (var other in ladders)
        {
            if (other != ladder && definitions.Get<LadderDefinition>(other.GetLadderId()).RequiredResource == definition.RequiredResource)
                other.UpdateMaxProgress(message.MaxProgress);
        }

        ladder.UpdateProgress(message.MaxProgress, definition.GetStep(message.CurrentClaimedStepId!));
    }
}
