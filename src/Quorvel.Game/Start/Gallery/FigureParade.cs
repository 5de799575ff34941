using System.Numerics;
using Quorvel.Battle;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Gallery;

/// <summary>Shows characters in rows and plays all their animations in turn, so that faulty ones stand out.</summary>
sealed class FigureParade : Component
{
    const float SecondsForEach = 1.5f;

    readonly List<EntityView> figures = [];
    int animation = -1;
    float left;

    /// <summary>Templates of heroes or monsters.</summary>
    [Authored] string[] templates = [];
    [Authored] int columns = 5;
    [Authored] Vector2 spacing = new(1.1f);

    /// <summary>Shows the name of the current animation.</summary>
    [Authored] Text? caption;

    protected override void OnStart()
    {
        for (int i = 0; i < templates.Length; i++)
        {
            int place = i;
            AssetSystem.Instantiate(templates[i], Transform).Completed += made => Place(made.Result!, place);
        }
    }

    void Place(SceneObject figure, int place)
    {
        figure.Transform.LocalPosition = new(place % columns * spacing.X, -place / columns * spacing.Y, 0);
        var view = figure.Get<EntityView>()!;
        int drawnFrom = place * 100 + 1;
        view.MoveToTop(ref drawnFrom);
        figure.Find<UnitBackground>()?.SetMergeRank(place % 7 + 1, templates[place]);
        figures.Add(view);
    }

    protected override void OnUpdate(float dt)
    {
        foreach (var f in figures)
            if (f is UnitView unit) unit.RotationTransform.Rotate(new(0, 0, dt * 60));
        if ((left -= dt) > 0 || figures.Count == 0) return;
        left = SecondsForEach;
        var all = figures[0] is UnitView ? Enum.GetValues(typeof(Animations.UnitAnimations)) : Enum.GetValues(typeof(Animations.MonsterAnimations));
        animation = (animation + 1) % all.Length;
        object now = all.GetValue(animation)!;
        caption?.Content = now.ToString()!;
        foreach (var f in figures)
        {
            f.CurrentAnimator?.SetBool(Animations.IsMovingVariable, (int)now == Animations.DefaultState);
            Animations.Play(f.CurrentAnimator, (int)now);
        }
    }
}
