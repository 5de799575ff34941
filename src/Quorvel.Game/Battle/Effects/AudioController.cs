using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Plays the music of menu and battle, and the battle's sounds. The opponent's are quieter.</summary>
sealed class AudioController(
    IMessageHubService messageHub, AudioAssetCatalogue sounds, IAudioService audio, GameStateChartModel gameState, IPlayerProvider players)
    : IInitializable, IDisposable
{
    /// <summary>Volume factor for sounds from the opponent's board.</summary>
    internal const float RivalVolume = 0.35f;

    const string LightningEffectId = "vfx_unit_lightningMage_shock";

    /// <summary>Pitch factors in the game's scale, by the rank that a merge reaches.</summary>
    static readonly float[] notesOfRanks = [1, 1, 1, 1.12f, 1.26f, 1.5f, 1.68f, 2];

    /// <summary>Decibels. The menu's music is quieter while the result is shown.</summary>
    const float MusicLevelBelowResult = -8;

    /// <summary>Players whose merged units don't have a view yet.</summary>
    readonly HashSet<PlayerId> merging = [];
    bool isResultShown;

    public void Initialize()
    {
        On<GameStateMessages.MainMenuStateEnteredMessage>(_ => EnterContext(sounds.Castle_BackgroundMusic));
        On<GameStateMessages.BattleStateEnteredMessage>(_ => EnterContext(sounds.Battle_BackgroundMusic));
        On<BattleMessages.UnitsChangedMessage>(m => PlayIf(m.UnitSpawned, sounds.Battle_Unit_Placement, m.PlayerId));
        // A retry resets the levels to 1.
        On<BattleMessages.UnitManaPowerUpLevelChangedMessage>(m => PlayIf(m.NewLevel > 1, sounds.Battle_Unit_Mana_Power_Up, m.PlayerId));
        On<BattleMessages.PlayerHealthChangedMessage>(m => PlayIf(m.NewHealth < m.OldHealth, sounds.Battle_Player_Life_Lost, m.PlayerId));
        On<BattleMessages.MatchEndedMessage>(OnMatchEnded);
        On<BattleMessages.UseHeroAbilityMessage>(m => Play(sounds.Battle_Hero_Ability, m.PlayerId));
        On<BattleMessages.SpellCastMessage>(OnSpellCast);
        On<SimulationMessages.VisualEffectMessage>(OnVisualEffect);
        On<SimulationMessages.UnitsMergedMessage>(m => merging.Add(m.PlayerId));
        On<BattleMessages.UnitViewSpawnedMessage>(OnUnitViewSpawned);
        On<SimulationMessages.BossSpawnedMessage>(_ => Play(sounds.Battle_Boss_Spawn));
        On<BattleMessages.RestartBattleMessage>(_ => BeginMusic(sounds.Battle_BackgroundMusic));
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    /// <summary>For sounds that may be triggered late: those of the battle are not played in the menu.</summary>
    public void PlayAudio(AudioContainer sound, GameContext context)
    {
        if (gameState.ActiveGameContextState == context) Play(sound);
    }

    void On<T>(Action<T> react) where T : IMessage => messageHub.Subscribe(react, this);

    void EnterContext(AudioContainer music)
    {
        audio.CleanUpCastleEffects();
        BeginMusic(music);
    }

    /// <summary>Restores the full volume, as the result's jingle may have ended while the next state was loading.</summary>
    void BeginMusic(AudioContainer music)
    {
        isResultShown = false;
        audio.TurnChannelsBackToBaseVolume(AudioChannelEnum.Music);
        audio.PlayMusic(music);
    }

    void OnMatchEnded(BattleMessages.MatchEndedMessage message)
    {
        isResultShown = true;
        audio.StopMusic();
        var hasWon = message.Data.WinningPlayerId == players.GetOwnPlayerId();
        audio.PlaySoundEffect(hasWon ? sounds.Battle_Match_Win : sounds.Battle_Match_Defeat, _ => BeginMusicOfMenu());
    }

    /// <summary>Called when the jingle has ended, as players look at the result for longer.</summary>
    void BeginMusicOfMenu()
    {
        if (!isResultShown)
            return;
        audio.TurnDownChannels(MusicLevelBelowResult, AudioChannelEnum.Music);
        audio.PlayMusic(sounds.Castle_BackgroundMusic);
    }

    void OnSpellCast(BattleMessages.SpellCastMessage message)
    {
        switch (message.SpellDefinition.DefinitionId)
        {
            case "spell_miniBoss":
                Play(sounds.Battle_Spell_Mini_Boss);
                break;
            case "spell_petrify":
                Play(sounds.Battle_Spell_Petrify);
                break;
        }
    }

    /// <summary>Plays the sound of the lightning mage's attacks. Those of other units are played with their projectiles, which she doesn't have.</summary>
    void OnVisualEffect(SimulationMessages.VisualEffectMessage message)
    {
        var effect = message.VisualEffect;
        if (effect.EffectId == LightningEffectId && effect.SourcePlayerId == players.GetOwnPlayerId())
            Play(sounds.Battle_Unit_LightningMage_Attack);
    }

    /// <summary>A merge's message doesn't name the resulting unit, but its view spawns in the same frame.</summary>
    void OnUnitViewSpawned(BattleMessages.UnitViewSpawnedMessage message)
    {
        if (message.View.MergeRank < 2 || !merging.Remove(message.PlayerId))
            return;
        // Only the first of two simultaneous sounds is heard, and that should be the local player's.
        if (merging.Contains(players.GetOwnPlayerId()))
            return;
        Play(sounds.Battle_Unit_Merge, message.PlayerId, notesOfRanks[Math.Min(message.View.MergeRank, notesOfRanks.Length - 1)]);
    }

    void PlayIf(bool isHeard, AudioContainer sound, PlayerId whose)
    {
        if (isHeard) Play(sound, whose);
    }

    void Play(AudioContainer sound, PlayerId whose, float pitch = 1) =>
        audio.PlaySoundEffect(sound, whose == players.GetOwnPlayerId() ? 1 : RivalVolume, pitch);

    void Play(AudioContainer sound) => audio.PlaySoundEffect(sound);
}

public sealed class AudioInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<AudioController>().ToInterfaces();
}
