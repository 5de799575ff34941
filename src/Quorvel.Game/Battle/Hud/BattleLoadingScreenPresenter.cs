using Quorvel.Audio;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Covers the battle until all of it is there, and says who fights. When it has gone, the battle begins.</summary>
public sealed class BattleLoadingScreenPresenter : UiPresenter
{
    /// <summary>The animation of either kind of battle ends in it.</summary>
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
