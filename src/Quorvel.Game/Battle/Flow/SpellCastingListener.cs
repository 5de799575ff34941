using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;
using Quorvel.Spells;

namespace Quorvel.Battle;

/// <summary>Removes the spells that the player casts in battle from their stock.</summary>
sealed class SpellCastingListener(ISpellService spells, IMessageHubService messageHub, IPlayerProvider player) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<BattleMessages.SpellCastMessage>(OnSpellCast, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnSpellCast(BattleMessages.SpellCastMessage message)
    {
        if (message.PlayerId == player.GetOwnPlayerId())
            spells.ChangeAmount(message.SpellDefinition, -message.Amount);
    }
}
