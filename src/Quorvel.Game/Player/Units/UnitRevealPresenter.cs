using System.Collections;
using Quorvel.Audio;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>Reveals a new hero on a stage. It has no buttons, and closes by itself.</summary>
public sealed class UnitRevealPresenter : UiPresenter<UnitRevealUiData>
{
    [Authored] Text characterName = null!;
    [Authored] Text characterSubtitle = null!;
    [Authored] Text rarityText = null!;
    [Authored] ObjectStateSelector raritySign = null!;
    [Authored] AnimatedIconView animatedIcon = null!;
    [Authored] ClipPlayer revealAnimation = null!;
    [Authored] UnitRevealColorsSetter colors = null!;

    [Inject] readonly IAudioService audio = null!;
    [Inject] readonly AudioAssetCatalogue sounds = null!;

    protected override void OnSetInitialData()
    {
        var unit = UiData.UnitDefinition;
        colors.SetColors(unit);
        characterName.Content = unit.GetLocalizedName();
        characterSubtitle.Content = unit.GetLocalizedCatchPhrase();
        rarityText.Content = Loca.GetText($"{LocaKeys.Features.Rarity.RarityKey}.{unit.Rarity}");
        raritySign.SetState(unit.Rarity.ToString());
        StartRoutine(Reveal(unit.UnitId));
    }

    /// <summary>
    /// Invokes the action here rather than at the end of the animation, because the back key can close the popup early. The action may open the next
    /// view, which would cut off the fade if the popup had only begun to close.
    /// </summary>
    protected override void OnClosed()
    {
        animatedIcon.UnloadAsset();
        UiData.CloseAction?.Invoke();
    }

    /// <summary>Keeps the curtain closed until the hero has loaded, so that its name doesn't show too early.</summary>
    IEnumerator Reveal(string unitId)
    {
        revealAnimation.ResetCurrentClip();
        animatedIcon.LoadAndPlayIllustration(unitId, Animations.AnimatedIconAnimations.Reveal);
        while (animatedIcon.ActiveLoadCoroutine is { IsRunning: true })
            yield return null;
        revealAnimation.Play();
    }

    [AuthoredAction] public void PlayFanfare() => audio.PlaySoundEffect(sounds.Battle_Match_Win);

    /// <summary>Called by the animation when the hero has landed.</summary>
    [AuthoredAction] public void Greet() => animatedIcon.PlayAnimation(Animations.AnimatedIconAnimations.Talk);

    /// <summary>Called by the last event of the animation.</summary>
    [AuthoredAction] public void OnRevealAnimationEnd() => Close();
}
