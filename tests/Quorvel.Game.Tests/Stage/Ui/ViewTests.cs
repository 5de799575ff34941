using Quorvel.Engine;
using Quorvel.Gallery;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

public sealed class ViewTests
{
    [Fact]
    public void Every_view_opens_with_its_sample_and_closes_again()
    {
        using var game = HeadlessHost.Start(new() { Assets = GameFiles.Assets, FirstScene = "Gallery", Assemblies = [typeof(GameMarker).Assembly] });
        game.RunUntil(() => Scenes.IsLoaded("Gallery"), 10);
        game.Do(() => Input.Script.Tap("ViewsTab"));
        game.RunUntil(() => Scenes.FindActive("Views/Doors/GenericTextPopup") != null, 30);
        var page = Scenes.FindActive("Views")!.Get<ViewsPage>()!;
        var ui = Scenes.Find("Gallery")!.Container!.Resolve<IUiService>();

        var faults = new List<string>();
        foreach (var view in ViewsPage.All.ToList())
        {
            var name = ViewsPage.NameOf(view);
            var before = game.Errors.Count;
            var opened = false;
            void Note(IUiDefinition definition, UiLayerDefinition _) => opened |= definition == view;
            ui.UiOpened += Note;
            game.Do(() => page.StartRoutine(page.Open(view)));
            game.RunUntil(() => opened || game.Errors.Count > before, 10);
            game.Step(1);
            game.Do(ui.CloseAllUi);
            game.Step(0.5f);
            ui.UiOpened -= Note;
            faults.AddRange(game.Errors.Skip(before).Select(error => $"{name}: {error}"));
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }
}
