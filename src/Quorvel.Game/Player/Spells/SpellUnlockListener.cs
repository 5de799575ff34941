using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;

namespace Quorvel.Spells;

/// <summary>Gives the player the initial stock of each spell they unlock. The offline game design defines none, so there players craft all spells themselves.</summary>
sealed class SpellUnlockListener(ISpellService spells, IMessageHubService messageHub, IGameDefinitionDataProvider definitions)
    : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<StatupCompleteMessage>(OnStartupComplete, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    // Until then, the progress only changes because it is being loaded.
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
