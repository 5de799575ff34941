using System.Diagnostics.CodeAnalysis;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Offers power-ups and applies the chosen ones. Shared by all systems that deal with power-ups, and stateless: the player entities hold the state.</summary>
sealed class PlayerPowerUpUpdateSubSystem(BattleProviders providers, ISimulationTutorialDataProvider tutorialDataProvider)
{
    const int NumberOfPowerUpReels = 3;

    /// <summary>How often a player can choose the mana power-up of the same unit kind.</summary>
    const int MaxLevelForManaPowerUp = 3;

    readonly IBattleSimulationDataProvider battleDataProvider = providers.BattleDataProvider;
    readonly IRandomProvider randomProvider = providers.RandomProvider;
    readonly IBalancingDataProvider balancingDataProvider = providers.BalancingDataProvider;

    /// <summary>Creates a new offer for every player.</summary>
    public void UpdatePlayerPowerUps(SimulationFrame frame)
    {
        foreach (var matchPlayer in battleDataProvider.GetMatchContext().Players)
        {
            var player = frame.State.GetPlayerEntity(matchPlayer.Id)!;
            ClearOneTimePowerUps(player, frame);
            var offers = GetSelectedPowerUps(frame, matchPlayer, player);
            player.SetPlayerPowerUpData(offers, GetPreselectedIndex(frame, matchPlayer.Id, offers.Count));
        }
    }

    /// <summary>Applies the power-ups chosen before the wave that is now starting.</summary>
    public void ApplyPowerUps(SimulationFrame frame)
    {
        var previousWave = GetPreviousWave(frame);
        if (!AllPlayersMadeSelection(frame, previousWave))
            return;

        var applied = new Dictionary<PlayerId, PlayerPowerUpInfo>();
        foreach (var player in frame.State.Players)
        {
            if (!player.SelectedPowerUpIds.TryGetValue(previousWave, out var powerUp))
                continue;

            AddBehavior(frame, player, powerUp);
            applied.Add(player.OwnerId, powerUp);
        }

        frame.State.AddSimulationMessage(new SimulationMessages.PowerUpsAppliedMessage(applied));
    }

    /// <summary>In battles with experience, applies a choice immediately and ends the offer.</summary>
    public void ApplyPowerUpFromExperience(SimulationFrame frame, PlayerId playerId, PlayerPowerUpInfo powerUp)
    {
        var player = frame.State.GetPlayerEntity(playerId)!;
        if (!player.PowerUpData.IsValid)
            return;

        AddBehavior(frame, player, powerUp);
        player.PowerUpData = default;
        frame.State.AddSimulationMessage(
            new SimulationMessages.PowerUpsAppliedMessage(new Dictionary<PlayerId, PlayerPowerUpInfo> { [playerId] = powerUp }));
    }

    /// <summary>Whether the power-up is on offer and below its maximum level. A tutorial may offer power-ups that are already at their maximum.</summary>
    public bool CanSelect(PlayerEntity player, [NotNullWhen(true)] PlayerPowerUpInfo? powerUp) =>
        powerUp is not null
        && player.PowerUpData is { IsValid: true } offer
        && offer.RandomPowerUpsForWave!.Contains(powerUp)
        && !IsPowerUpActiveOnMaxLevel(player, powerUp);

    bool IsPowerUpActiveOnMaxLevel(PlayerEntity player, PlayerPowerUpInfo powerUp)
    {
        var maxLevel = powerUp.PowerUpType == PlayerPowerUpType.ManaPowerUp
            ? MaxLevelForManaPowerUp
            : balancingDataProvider.Get<PowerUpDefinition>(powerUp.PowerUpId).MaxLevel;
        return player.GetPowerUpLevel(powerUp.PowerUpId) >= maxLevel;
    }

    // Before the first wave, this wraps around to a number that no wave has.
    static uint GetPreviousWave(SimulationFrame frame) => frame.State.GetCurrentWave() - 1;

    /// <summary>Ignores players without an offer, who already have every power-up at its maximum level.</summary>
    static bool AllPlayersMadeSelection(SimulationFrame frame, uint wave)
    {
        foreach (var player in frame.State.Players)
        {
            if (player.PowerUpData.IsValid && !player.SelectedPowerUpIds.ContainsKey(wave))
                return false;
        }

        return true;
    }

    /// <summary>
    /// Makes a temporary power-up available again after its wave. Its graph has already ended by itself. Battles with experience, whose choices
    /// are keyed by tick, offer it only once.
    /// </summary>
    void ClearOneTimePowerUps(PlayerEntity player, SimulationFrame frame)
    {
        if (!player.SelectedPowerUpIds.TryGetValue(GetPreviousWave(frame), out var powerUp)
            || powerUp.PowerUpType != PlayerPowerUpType.PowerUp
            || !balancingDataProvider.Get<PowerUpDefinition>(powerUp.PowerUpId).IsTemporary)
        {
            return;
        }

        player.RemoveActivePowerUp(powerUp.PowerUpId);
        frame.State.AddSimulationMessage(new SimulationMessages.PowerUpRemovedMessage(player.OwnerId, powerUp.PowerUpId));
    }

    int GetPreselectedIndex(SimulationFrame frame, PlayerId playerId, int offerCount)
    {
        if (tutorialDataProvider.HasOverridePowerUpsSelection)
            return tutorialDataProvider.OverrideRandomSelectedPowerUpIndex;
        return offerCount > 0 ? randomProvider.GetIntInRange(playerId, frame.Tick, 0, offerCount) : 0;
    }

    /// <summary>A tutorial's power-ups come first, and random ones fill the remaining places.</summary>
    List<PlayerPowerUpInfo> GetSelectedPowerUps(SimulationFrame frame, MatchPlayer matchPlayer, PlayerEntity player)
    {
        var offers = new List<PlayerPowerUpInfo>(NumberOfPowerUpReels);
        if (tutorialDataProvider.HasOverridePowerUpsSelection)
            offers.AddRange(tutorialDataProvider.OverridePowerUpsSelection!);
        if (offers.Count < NumberOfPowerUpReels)
            offers.AddRange(GetRandomSelectedPowerUps(frame, matchPlayer, player));
        if (offers.Count > NumberOfPowerUpReels)
            offers.RemoveRange(NumberOfPowerUpReels, offers.Count - NumberOfPowerUpReels);
        return offers;
    }

    List<PlayerPowerUpInfo> GetRandomSelectedPowerUps(SimulationFrame frame, MatchPlayer matchPlayer, PlayerEntity player)
    {
        var available = new List<PlayerPowerUpInfo>();
        AddAvailablePowerUps(available, frame, matchPlayer, player);
        if (battleDataProvider.IsPveBattle())
            AddAvailableManaPowerUps(available, matchPlayer, player);

        // Draws within a tick only differ because each has one power-up less to choose from.
        var selected = new List<PlayerPowerUpInfo>(NumberOfPowerUpReels);
        while (selected.Count < NumberOfPowerUpReels && available.Count > 0)
        {
            var index = randomProvider.GetIntInRange(matchPlayer.Id, frame.Tick, 0, available.Count);
            selected.Add(available[index]);
            available.RemoveAt(index);
        }

        return selected;
    }

    void AddAvailablePowerUps(List<PlayerPowerUpInfo> available, SimulationFrame frame, MatchPlayer matchPlayer, PlayerEntity player)
    {
        var nextWave = frame.State.GetCurrentWave() + 1L;
        foreach (var definition in matchPlayer.AvailablePowerUps)
        {
            if (nextWave >= definition.UnlockWave)
                AddIfAvailable(available, player, new PlayerPowerUpInfo(definition.DefinitionId, PlayerPowerUpType.PowerUp));
        }
    }

    void AddAvailableManaPowerUps(List<PlayerPowerUpInfo> available, MatchPlayer matchPlayer, PlayerEntity player)
    {
        if (battleDataProvider.GetMatchContext().PlayableUnits is { Count: > 0 } playableUnits)
        {
            foreach (var unitId in playableUnits)
                AddManaPowerUpIfItHelps(available, player, unitId);
            return;
        }

        foreach (var card in matchPlayer.Deck)
            AddManaPowerUpIfItHelps(available, player, card.DefinitionId);
    }

    /// <summary>Skips units that would not gain a level, because the player has already bought as many levels with mana.</summary>
    void AddManaPowerUpIfItHelps(List<PlayerPowerUpInfo> available, PlayerEntity player, string unitId)
    {
        if (GetManaPowerUpLevel(player.GetPowerUpLevel(unitId) + 1) > player.GetManaPowerUpLevel(unitId))
            AddIfAvailable(available, player, new PlayerPowerUpInfo(unitId, PlayerPowerUpType.ManaPowerUp));
    }

    static int GetManaPowerUpLevel(int picks) => picks + 1;

    void AddIfAvailable(List<PlayerPowerUpInfo> available, PlayerEntity player, PlayerPowerUpInfo powerUp)
    {
        if (!IsPowerUpActiveOnMaxLevel(player, powerUp))
            available.Add(powerUp);
    }

    void AddBehavior(SimulationFrame frame, PlayerEntity player, PlayerPowerUpInfo powerUp)
    {
        var id = powerUp.PowerUpId;
        if (!player.ActivePowerUpLevels.TryGetValue(id, out var level))
        {
            CoreLogger.Error(LoggerSimulation.Simulation_System, $"PowerUp {id} not found in active powerups!");
            return;
        }

        if (id == PowerUpIds.SpiritSurge)
            AddSpiritSurgePowerUp(frame, player, level);
        else if (id == PowerUpIds.BestDeal)
            AddBestDealPowerUp(frame, player, level);
        else if (powerUp.PowerUpType == PlayerPowerUpType.ManaPowerUp)
            ManaPowerUpActionSystem.SetManaPowerUpLevel(frame, player, id, GetManaPowerUpLevel(level));
        else if (level == 1)
            player.AddBehaviors(id, battleDataProvider.GetBehaviors(id));
        else
            player.RaisePowerUpLevelChanged(id);
    }

    void AddSpiritSurgePowerUp(SimulationFrame frame, PlayerEntity player, int level)
    {
        var moraleRate = battleDataProvider.GetMatchContext().GetPlayer(player.OwnerId)!.Hero.MoraleRate;
        var gain = Fix64.One + balancingDataProvider.GetPowerUpVariable(PowerUpIds.SpiritSurge, "morale_gain_buff", level);
        var morale = frame.State.GetHeroEntity(player.OwnerId)!.GetComponent<MoraleComponent>()!;
        ReplaceModifier(frame, morale, ModifierTag.Morale, PowerUpIds.SpiritSurge, moraleRate * gain);
    }

    void AddBestDealPowerUp(SimulationFrame frame, PlayerEntity player, int level)
    {
        var discount = balancingDataProvider.GetPowerUpVariable(PowerUpIds.BestDeal, "deployment_discount", level);
        ReplaceModifier(frame, player.GetComponent<ManaDiscountComponent>()!, ModifierTag.DeploymentDiscount, PowerUpIds.BestDeal, discount);
    }

    /// <summary>Replaces the modifier of the previous level, because levels do not add up.</summary>
    static void ReplaceModifier(SimulationFrame frame, EntityComponent component, ModifierTag tag, string group, Fix64 value)
    {
        component.RemoveModifier(tag, group);
        component.AddModifierIfApplicable(new ValueModifier<Fix64>(frame.Tick, EntityId.Invalid, tag, group, value, null, false));
    }
}
