using System.Collections;
using System.Numerics;
using Quorvel.Assets;
using Quorvel.BattleView;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.MainMenu;

/// <summary>The units of the deck stand in the menu as they stand on the board, and need no pictures of their own.</summary>
sealed class DeckParade : Component
{
    [Authored] List<Transform> places = [];
    [Authored] float size = 1;

    [Inject] readonly IAssetLoader assets = null!;

    public void Show(IReadOnlyList<UnitDefinition> units)
    {
        for (int i = 0; i < places.Count && i < units.Count; i++)
            StartRoutine(Enter(units[i].DefinitionId, places[i]));
    }

    IEnumerator Enter(string unit, Transform place)
    {
        yield return assets.LoadAssetsByLabel<SceneObject>(unit);
        var figure = assets.GetAssetInstance<SceneObject>(unit, this)!;
        figure.Transform.SetParent(Transform, false);
        figure.Transform.Position = place.Position with { Z = 0 };
        figure.Transform.LocalScale = new Vector3(size);
        figure.Find<UnitBackground>(Search.Children, inactive: true)?.SetBackgroundActive(false);
        Animations.Play(figure.Find<Animator>(), (int)Animations.UnitAnimations.Idle);
    }

    protected override void OnDestroyed()
    {
        foreach (var figure in Transform.Children)
            assets.ReleaseAssetInstance(figure.Owner, this);
    }
}
