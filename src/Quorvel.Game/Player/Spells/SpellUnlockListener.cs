using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;

namespace Quorvel.Spells;

/// <summary>Gives the first bottles of a spell to the player who has climbed to it. This happens only with a server: offline he brews them himself.</summary>
sealed class SpellUnlockListener(ISpellService spells, IMessageHubService messageHub, IGameDefinitionDataProvider definitions)
    : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<StatupCompleteMessage>(OnStartupComplete, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    // Before that, the progress only rises because it is told for the first time.
    void OnStartupComplete(StatupCompleteMessage message)
    {
        messageHub.UnsubscribeAll(this);
        messageHub.Subscribe<LadderMessages.MaxProgressChangedMessage>(OnMaxProgressChanged, this);
    }

    void OnMaxProgressChanged(LadderMessages.MaxProgressChangedMessage message)
    {
        if (message.Ladder.DefinitionId != LadderIds.Arena)
            return;
        foreach (var spell in definitions.GetAll<SpellDefinition>())
            if (spell.InitialStock >= 1 && message.OldMaxProgress < spell.UnlockTrophies && spell.UnlockTrophies <= message.NewMaxProgress)
                spells.ChangeAmount(spell, spell.InitialStock);
    }
}
