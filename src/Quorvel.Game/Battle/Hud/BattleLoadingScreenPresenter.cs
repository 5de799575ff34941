using Quorvel.Audio;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Covers the battle until it is loaded, and introduces the players. The battle begins when it has closed.</summary>
public sealed class BattleLoadingScreenPresenter : UiPresenter
{
    /// <summary>The state in which the animations for both kinds of battle end.</summary>
    internal const string HiddenState = "Hidden";

    [Authored] PvELoadingScreenPresenter loadingScreenPvE = null!;
    [Authored] PvPLoadingScreenPresenter loadingScreenPvP = null!;
    BattleInitModel battleInitModel = null!;
    IAudioService? audioService;
    AudioAssetCatalogue? audioAssetCatalogue;

    [Inject]
    internal void Construct(BattleInitModel model, IAudioService? audio, AudioAssetCatalogue? catalogue)
    {
        (battleInitModel, audioService, audioAssetCatalogue) = (model, audio, catalogue);
        loadingScreenPvE.CloseScreenAction = loadingScreenPvP.CloseScreenAction = Close;
    }

    protected override void OnOpening()
    {
        base.OnOpening();
        var isPve = !battleInitModel.HasConfig() || battleInitModel.GetConfig().IsPveBattle;
        loadingScreenPvE.Owner.SetActive(isPve);
        loadingScreenPvP.Owner.SetActive(!isPve);
        audioService?.PlaySoundEffect(audioAssetCatalogue?.Battle_Match_Introduction);
    }

    protected override void OnClosing()
    {
        base.OnClosing();
        battleInitModel.PlayerIntroductionComplete = true;
        loadingScreenPvE.Owner.SetActive(false);
        loadingScreenPvP.Owner.SetActive(false);
    }
}
