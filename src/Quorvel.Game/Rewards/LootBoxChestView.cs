using System.Collections;
using System.Numerics;
using Quorvel.Assets;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>A chest that shakes until it is opened, and hops with each reward that comes out of it.</summary>
public sealed class LootBoxChestView : UiBehaviour
{
    const string FallbackChest = "default";
    const float HopSeconds = 0.35f;

    /// <summary>The time from the start of the opening animation until rewards can come out.</summary>
    const float OpeningSeconds = 0.25f;

    [Authored] AnimatedIconView figure = null!;

    /// <summary>Sparks that fly out of the chest when its lid opens.</summary>
    [Authored] SceneObject sparks = null!;

    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IAudioService audio = null!;
    [Inject] readonly AudioAssetCatalogue sounds = null!;

    public bool IsOpen { get; private set; }

    /// <summary>Shows the given chest, closed.</summary>
    public void Init(string chestName)
    {
        IsOpen = false;
        sparks.SetActive(false);
        Owner.SetActive(true);
        if (icons.GetIconByName(chestName, SpriteCategories.LootContainer, addPrefix: true) is null)
        {
            CoreLogger.Warning(LoggerGame.Game_Ui, $"Chest animation view `{chestName} is not found`");
            chestName = FallbackChest;
        }

        figure.LoadAndPlayIllustration("lootbox_" + chestName, Animations.AnimatedIconAnimations.Idle);
    }

    /// <summary>Completes when rewards can come out.</summary>
    public IEnumerator Open()
    {
        IsOpen = true;
        // Players can tap the chest before its figure has loaded. It would miss the animation, and its lid would stay closed.
        while (figure.ActiveLoadCoroutine is { IsRunning: true })
            yield return null;
        audio.PlaySoundEffect(sounds.Reward_LootBoxOpening);
        figure.PlayAnimation(Animations.AnimatedIconAnimations.Reveal);
        yield return Wait.Seconds(OpeningSeconds);
        sparks.SetActive(true);
    }

    public void Hop()
    {
        Tween.Kill(Transform, complete: true);
        Transform.TweenPunchScale(new(0.05f, -0.1f, 0), HopSeconds, vibrato: 4);
    }

    protected override void OnDisabled() => figure.UnloadAsset();
}
