using Quorvel.Audio;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Flags;
using Quorvel.GameStates;
using Quorvel.Settings;

namespace Quorvel.Start;

sealed class InitConstantsState(
    DotEnvConfig? environment, ISettingsDataProvider settings, IAudioService audio, IFeatureFlagsService featureFlags) : AStateChartState
{
    protected override void OnEntry()
    {
        CoreLogger.Log(LoggerGame.Game_Boot, environment?.ToString());
        audio.SetMute(AudioChannelEnum.Music, settings.IsMusicMuted(), writeToDisk: true);
        audio.SetMute(AudioChannelEnum.GenericEffects, settings.IsSfxMuted(), writeToDisk: true);
        audio.SetMute(AudioChannelEnum.BattleEffects, settings.IsSfxMuted(), writeToDisk: true);
        featureFlags.Initialize();
    }
}
