using System.Collections;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.MainMenu;
using Quorvel.Start;
using Quorvel.Ui;

namespace Quorvel.Gallery;

/// <summary>Lists every view that works in any scene, and opens it with sample data.</summary>
sealed class ViewsPage : Component
{
    /// <summary>Views that depend on their scene's services, and only work there.</summary>
    static readonly string[] atHome = ["battle/", "views/mainmenu/"];

    [Authored] RowList doors = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IAssetLoader assets = null!;
    [Inject] readonly OfflineModeService progress = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly SampleAlliance alliance = null!;
    [Inject] readonly SampleShop shop = null!;

    protected override void OnStart() => StartRoutine(Fill());

    IEnumerator Fill()
    {
        yield return Wait.Until(progress.HasLoadingFinished);
        // There are no inventory items yet, so there are no icons for them.
        foreach (var category in Enum.GetValues<SpriteCategories>().Except([SpriteCategories.Inventory]))
            yield return icons.PreloadIconsOfType(category);
        foreach (var effect in MainMenuLoadingConfig.Effects)
            yield return assets.LoadAsset<SceneObject>(effect);
        yield return assets.LoadAssetsByLabel<SceneObject>(MainMenuLoadingConfig.MonsterDeaths);
        alliance.Arrive().Forget();
        shop.Arrive();
        doors.Show<ViewDoor, AssetReferenceUiDefinition>(
            [.. All.OrderBy(NameOf, StringComparer.Ordinal)], (door, view) => door.Lead(NameOf(view), () => StartRoutine(Open(view))));
    }

    internal static IEnumerable<AssetReferenceUiDefinition> All => UiViews.Catalogue.All.Where(
        view => view.AssetReference.IsValid && !atHome.Any(home => view.ToString().StartsWith(home, StringComparison.Ordinal)));

    internal static string NameOf(AssetReferenceUiDefinition view) => Path.GetFileName(view.ToString());

    internal IEnumerator Open(AssetReferenceUiDefinition view) => ui.OpenSample(view, assets);
}

sealed class ViewDoor : Component
{
    [Authored] DefaultButton button = null!;

    public void Lead(string view, Action open)
    {
        // Scripts find the object by the name of its view.
        Owner.Name = view;
        Find<Text>()!.Content = view.Replace("Popup", "", StringComparison.OrdinalIgnoreCase).Replace("Panel", "", StringComparison.Ordinal);
        button.OnClick.RemoveAll();
        button.OnClick.Add(open);
    }
}
