using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Music for each place, and the sounds of a battle: the rival's are heard as well.</summary>
sealed class AudioController(IMessageHubService messageHub, AudioAssetCatalogue sounds, IAudioService audio, IPlayerProvider players)
    : IInitializable, IDisposable
{
    public void Initialize()
    {
        On<GameStateMessages.MainMenuStateEnteredMessage>(_ => EnterContext(sounds.Castle_BackgroundMusic));
        On<GameStateMessages.BattleStateEnteredMessage>(_ => EnterContext(sounds.Battle_BackgroundMusic));
        On<BattleMessages.UnitsChangedMessage>(m => PlayIf(m.UnitSpawned, sounds.Battle_Unit_Placement));
        On<BattleMessages.UnitManaPowerUpLevelChangedMessage>(_ => Play(sounds.Battle_Unit_Mana_Power_Up));
        On<BattleMessages.PlayerHealthChangedMessage>(m => PlayIf(m.NewHealth < m.OldHealth, sounds.Battle_Player_Life_Lost));
        On<BattleMessages.MatchEndedMessage>(OnMatchEnded);
        On<BattleMessages.UseHeroAbilityMessage>(_ => Play(sounds.Battle_Hero_Ability));
        On<BattleMessages.SpellCastMessage>(OnSpellCast);
        On<SimulationMessages.UnitsMergedMessage>(_ => Play(sounds.Battle_Unit_Merge));
        On<SimulationMessages.BossSpawnedMessage>(_ => Play(sounds.Battle_Boss_Spawn));
        On<BattleMessages.RestartBattleMessage>(_ => audio.PlayMusic(sounds.Battle_BackgroundMusic));
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void On<T>(Action<T> react) where T : IMessage => messageHub.Subscribe(react, this);

    void EnterContext(AudioContainer music)
    {
        audio.CleanUpCastleEffects();
        audio.PlayMusic(music);
    }

    void OnMatchEnded(BattleMessages.MatchEndedMessage message)
    {
        audio.StopMusic();
        Play(message.Data.WinningPlayerId == players.GetOwnPlayerId() ? sounds.Battle_Match_Win : sounds.Battle_Match_Defeat);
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

    void PlayIf(bool isHeard, AudioContainer sound)
    {
        if (isHeard) Play(sound);
    }

    void Play(AudioContainer sound) => audio.PlaySoundEffect(sound);
}

public sealed class AudioInstaller : Installer
{
    public override void Install(Binder b) => b.Bind<AudioController>().ToInterfaces();
}
