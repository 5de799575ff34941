using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>A hero's card, with its name, colours and picture.</summary>
public sealed class UnitCardView : Component
{
    const string NoRarity = "-1";

    /// <summary>In seconds; the random delay keeps several cards from shaking in sync.</summary>
    const float LargestShakeDelay = 0.3f;

    static readonly int animatorShakingParameter = Animator.Id("Shaking");

    [Authored] Text? unitName;
    [Authored] Image? unitIcon;

    /// <summary>Whether the icon shows the whole hero instead of only its face.</summary>
    [Authored] bool showsFigure;
    [Authored] ObjectStateSelector? rarityBorder;
    [Authored] CardFieldView? field;

    /// <summary>An animated hero that replaces the icon.</summary>
    [Authored] AnimatedIconView? animatedIconView;
    [Authored] bool useAnimatedIconView;
    [Authored] Animator? shakeEffectAnimator;

    IconFactory iconFactory = null!;
    UnitDefinition? unitDefinition;

    public SceneObject? HeaderObject => unitName?.Owner;

    [Inject]
    internal void Construct(IconFactory factory)
    {
        iconFactory = factory;
        rarityBorder?.SetState(NoRarity);
    }

    public void SetUnitDefinition(UnitDefinition unit)
    {
        unitDefinition = unit;
        var id = unit.DefinitionId;
        unitName?.Content = Loca.GetText($"{LocaKeys.Features.Resources.Names.NamesKey}.{id}");
        unitIcon?.Sprite = showsFigure ? iconFactory.GetUnitFigure(id) : iconFactory.GetUnitIcon(id);
        unitIcon?.Owner.SetActive(true);
        rarityBorder?.SetState(unit.Rarity.ToString());
        field?.Show(id);
        if (animatedIconView is null)
            return;

        animatedIconView.Owner.SetActive(useAnimatedIconView);
        if (!useAnimatedIconView)
            return;
        animatedIconView.LoadAndPlayIllustration(id, Animations.AnimatedIconAnimations.Idle);
        unitIcon?.Owner.SetActive(false);
    }

    public UnitDefinition? GetUnitDefinition() => unitDefinition;

    public void HideUnitName() => HeaderObject?.SetActive(false);

    public void SetShakeEffectEnabled(bool enableShaking)
    {
        if (shakeEffectAnimator is null)
            return;
        Tween.Kill(this);
        if (enableShaking)
            new Engine.Sequence().Wait(Rnd.Range(0, LargestShakeDelay)).Call(() => shakeEffectAnimator.SetBool(animatorShakingParameter, true)).On(this);
        else
            shakeEffectAnimator.SetBool(animatorShakingParameter, false);
    }

    protected override void OnDisabled() => CleanUpAnimatedIconView();

    void CleanUpAnimatedIconView()
    {
        if (useAnimatedIconView)
            animatedIconView?.UnloadAsset();
    }
}
