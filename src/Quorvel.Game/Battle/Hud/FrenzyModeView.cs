using Quorvel.Audio;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Battle;

/// <summary>Shows a player's kills during frenzy mode. A player whose bar is full when it ends has won.</summary>
public sealed class FrenzyModeView : Component
{
    [Authored] string FrenzyModeStart = "a_ui_battle_frenzymode_appears";
    [Authored] string FrenzyModeFilled = "a_ui_battle_frenzymode_charged";
    [Authored] string FrenzyModeExecute = "a_ui_battle_frenzymode_explosion";
    [Authored] string FrenzyModeLose = "a_ui_battle_frenzymode_lose";

    [Authored] ItemAnimationContainer? flyingLiquid;
    [Authored] SceneObject container = null!;
    [Authored] SceneObject fillHandle = null!;
    [Authored] Slider slider = null!;
    [Authored] ClipPlayer animations = null!;

    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;

    int requiredKills;
    bool isFrenzyModeActive;

    bool HasWonFrenzyMode => Maths.Approximately(slider.Value, requiredKills);

    public void SetRequiredKills(int kills) => requiredKills = kills;

    public void ToggleFrenzyMode(bool isActive)
    {
        if (isActive == isFrenzyModeActive)
            return;
        isFrenzyModeActive = isActive;
        if (isActive)
        {
            slider.Max = requiredKills;
            slider.Value = 0;
            container.SetActive(true);
            animations.Play(FrenzyModeStart);
        }
        else if (HasWonFrenzyMode)
        {
            animations.Play(FrenzyModeExecute);
            flyingLiquid?.Owner.SetActive(true);
            flyingLiquid?.Play();
            audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Frenzy_Mode_Explosion);
        }
        else
        {
            animations.Play(FrenzyModeLose);
        }
    }

    public void SetKills(int kills)
    {
        slider.Value = kills;
        fillHandle.SetActive(!HasWonFrenzyMode);
        if (!HasWonFrenzyMode)
            return;
        animations.Play(FrenzyModeFilled);
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Frenzy_Mode_Win);
    }
}
