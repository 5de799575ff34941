using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Ladders;
using Quorvel.Rewards;
using Quorvel.Spells;

namespace Quorvel.MainMenu;

/// <summary>Claims for the player what he has climbed to, so that nobody goes into battle without the units that he has earned.</summary>
sealed class LadderClaims(
    IMessageHubService messageHub,
    IPveLadderDataProvider pveLadder,
    IArenaLadderDataProvider arenaLadder,
    IRewardDataProvider rewardData,
    ISpellDataProvider spells,
    ISpellService spellService,
    IGameDefinitionDataProvider definitions)
{
    /// <returns>What the player received, all of one kind together.</returns>
    public List<IReward> ClaimAll()
    {
        List<IReward> gained = [];
        messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(Collect, this);
        Claim(pveLadder);
        Claim(arenaLadder);
        messageHub.UnsubscribeAll(this);
        EquipSpells();

        // The last battle and what it brought are kept from here on, whatever happens while the player still looks at his rewards.
        messageHub.Publish(new RewardMessages.RewardsCollectionCompleted());
        return rewardData.GetSummarizedRewards(gained);

        void Collect(LadderMessages.LadderStepClaimedMessage message) => gained.AddRange(message.GainedRewards);
    }

    void Claim(ILadderDataProvider ladder)
    {
        var progress = ladder.GetLadderProgress();
        while (ladder.HasUnclaimedRewards())
        {
            var last = progress.LastClaimedStep;
            messageHub.Publish(new LadderMessages.RequestLadderStepClaimMessage(ladder.GetLadderDefinition().DefinitionId, Vector3.Zero));
            // A claim that failed has said why, and would fail again.
            if (progress.LastClaimedStep == last)
                return;
        }
    }

    /// <summary>The player cannot choose yet: what he has used up makes room for what he still has.</summary>
    void EquipSpells()
    {
        foreach (var spell in definitions.GetAll<SpellDefinition>().Order(new SpellDefinitionSortingHelper()))
        {
            int free = Enumerable.Range(0, spells.MaxSpellSlots).Where(IsFree).FirstOrDefault(-1);
            if (free >= 0 && !spells.IsSpellEquipped(spell) && spells.GetAvailableAmount(spell) > 0)
                spellService.EquipSpell(free, spell);
        }

        bool IsFree(int slot) => spells.GetEquippedSpell(slot) is not { } spell || spells.GetAvailableAmount(spell) <= 0;
    }
}
