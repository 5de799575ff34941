using System.Collections;
using Quorvel.Audio;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>The curtain opens for a new hero. There is nothing to press: it closes by itself.</summary>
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

    /// <summary>The back key ends the show too, and whoever waits for its end must hear of it.</summary>
    protected override void OnClosing() => UiData.CloseAction?.Invoke();

    protected override void OnClosed() => animatedIcon.UnloadAsset();

    /// <summary>The drums roll until he is there, before closed curtains: his name must not show already.</summary>
    IEnumerator Reveal(string unitId)
    {
        revealAnimation.ResetCurrentClip();
        animatedIcon.LoadAndPlayIllustration(unitId, Animations.AnimatedIconAnimations.Reveal);
        while (animatedIcon.ActiveLoadCoroutine is { IsRunning: true })
            yield return null;
        revealAnimation.Play();
    }

    [AuthoredAction] public void PlayFanfare() => audio.PlaySoundEffect(sounds.Battle_Match_Win);

    /// <summary>The hero has landed and looks around.</summary>
    [AuthoredAction] public void Greet() => animatedIcon.PlayAnimation(Animations.AnimatedIconAnimations.Talk);

    /// <summary>The last event of the clip.</summary>
    [AuthoredAction] public void OnRevealAnimationEnd() => Close();
}
