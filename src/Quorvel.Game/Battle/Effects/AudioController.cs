using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Music for each place, and the sounds of a battle: the rival's are heard as well, from further away.</summary>
sealed class AudioController(
    IMessageHubService messageHub, AudioAssetCatalogue sounds, IAudioService audio, GameStateChartModel gameState, IPlayerProvider players)
    : IInitializable, IDisposable
{
    /// <summary>How much of a sound is left when it comes from the other board.</summary>
    internal const float RivalVolume = 0.35f;

    /// <summary>The notes of the game's scale, by the rank that a merge reaches.</summary>
    static readonly float[] notesOfRanks = [1, 1, 1, 1.12f, 1.26f, 1.5f, 1.68f, 2];

    /// <summary>Decibels: who reads the result is not at home yet.</summary>
    const float MusicLevelBelowResult = -8;

    /// <summary>Whose merged heroes have not appeared yet.</summary>
    readonly HashSet<PlayerId> merging = [];
    bool isResultShown;

    public void Initialize()
    {
        On<GameStateMessages.MainMenuStateEnteredMessage>(_ => EnterContext(sounds.Castle_BackgroundMusic));
        On<GameStateMessages.BattleStateEnteredMessage>(_ => EnterContext(sounds.Battle_BackgroundMusic));
        On<BattleMessages.UnitsChangedMessage>(m => PlayIf(m.UnitSpawned, sounds.Battle_Unit_Placement, m.PlayerId));
        On<BattleMessages.UnitManaPowerUpLevelChangedMessage>(m => Play(sounds.Battle_Unit_Mana_Power_Up, m.PlayerId));
        On<BattleMessages.PlayerHealthChangedMessage>(m => PlayIf(m.NewHealth < m.OldHealth, sounds.Battle_Player_Life_Lost, m.PlayerId));
        On<BattleMessages.MatchEndedMessage>(OnMatchEnded);
        On<BattleMessages.UseHeroAbilityMessage>(m => Play(sounds.Battle_Hero_Ability, m.PlayerId));
        On<BattleMessages.SpellCastMessage>(OnSpellCast);
        On<SimulationMessages.UnitsMergedMessage>(m => merging.Add(m.PlayerId));
        On<BattleMessages.UnitViewSpawnedMessage>(OnUnitViewSpawned);
        On<SimulationMessages.BossSpawnedMessage>(_ => Play(sounds.Battle_Boss_Spawn));
        On<BattleMessages.RestartBattleMessage>(_ => BeginMusic(sounds.Battle_BackgroundMusic));
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    /// <summary>For what may come late: a sound of the battle is not heard in the menu any more.</summary>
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

    /// <summary>At its full volume, also when the jingle ended while the next place was loading.</summary>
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

    /// <summary>After the jingle: players look at a result for longer than that.</summary>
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

    /// <summary>The message of a merge does not know what has become of the two; the view that follows in the same frame does.</summary>
    void OnUnitViewSpawned(BattleMessages.UnitViewSpawnedMessage message)
    {
        if (message.View.MergeRank < 2 || !merging.Remove(message.PlayerId))
            return;
        // Of two at once only the first would be heard, and that shall be the player's own.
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
