using System.Reflection;
using Quorvel.Engine;

namespace Quorvel.Audio;

/// <summary>Every sound of the game.</summary>
public sealed class AudioAssetCatalogue : ConfigAsset
{
    [Authored] public AudioContainer Castle_BackgroundMusic { get; private set; } = null!;
    [Authored] public AudioContainer Battle_BackgroundMusic { get; private set; } = null!;
    [Authored] public AudioContainer IdleLayer_CollectCoinsReward { get; private set; } = null!;
    [Authored] public AudioContainer TrainingRoom_UpgradingCardSequence { get; private set; } = null!;
    [Authored] public AudioContainer TrainingRoom_PresentingUpgradedStats { get; private set; } = null!;
    [Authored] public AudioContainer TrainingRoom_FinishedUpgradingStats { get; private set; } = null!;
    [Authored] public AudioContainer Resource_GoldFlyOff { get; private set; } = null!;
    [Authored] public AudioContainer Resource_OtherFlyOff { get; private set; } = null!;
    [Authored] public AudioContainer Ui_Button_Tap { get; private set; } = null!;
    [Authored] public AudioContainer UI_Tab_Change { get; private set; } = null!;
    [Authored] public AudioContainer Reward_LootBoxOpening { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Round_Start { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Boss_Roulette_Result { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Monster_Spawn { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Monster_Death { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Player_Life_Lost { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Power_Up_Selection_Result { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Shot_Impact { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Unit_LightningMage_Attack { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Unit_Mana_Power_Up { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Unit_Placement { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Unit_Merge { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Frenzy_Mode_Explosion { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Frenzy_Mode_Win { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Match_Defeat { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Match_Introduction { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Match_Win { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Power_Up_Reel { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Spell_Mini_Boss { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Boss_Spawn { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Spell_Petrify { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Hero_Ability { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Unit_ColdMage_Attack { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Unit_FireMage_Attack { get; private set; } = null!;
    [Authored] public AudioContainer Battle_Unit_Poisoner_Attack { get; private set; } = null!;
    [Authored] public AudioContainer Battle_GenericMage_Shot { get; private set; } = null!;
    [Authored] public AudioContainer Battle_GenericProjectile_Shot { get; private set; } = null!;
}

/// <summary>A template's reference to an entry of the catalogue, as in soundEffect="Reward_LootBoxOpening".</summary>
public readonly record struct CatalogueSound(PropertyInfo Entry)
{
    public static bool TryParse(string name, out CatalogueSound sound)
    {
        var entry = typeof(AudioAssetCatalogue).GetProperty(name, typeof(AudioContainer));
        sound = entry == null ? default : new(entry);
        return entry != null;
    }

    public AudioContainer? In(AudioAssetCatalogue catalogue) => (AudioContainer?)Entry.GetValue(catalogue);
}
