using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Inventory;

namespace Quorvel.Tests.Inventory;

/// <summary>Tests the list of items. The game has no items yet, so there is no button to open it.</summary>
public sealed class InventoryTests : IDisposable
{
    readonly HeadlessHost game = GameFiles.EnterMenu();
    readonly InventoryItemPresenter list;

    public InventoryTests()
    {
        game.RunUntil(() => Scenes.FindActive("TopBar") is not null, maxSeconds: 10);
        var asset = AssetSystem.Load<SceneObject>("InventoryPanel");
        game.Step(0.2f);
        list = Scenes.Active.Container!.Instantiate(asset.Result!, Scenes.FindActive("TopBar")!.Transform).Find<InventoryItemPresenter>(inactive: true)!;
    }

    public void Dispose()
    {
        Assert.Silent(game.Errors);
        game.Dispose();
    }

    static T Resolve<T>() where T : class => Scenes.Active.Container!.Resolve<T>();

    [Fact]
    public void Items_ask_before_they_are_used_and_those_with_a_target_are_not_used_here()
    {
        var purse = new InventoryItemDefinition("purse") { Rewards = [new ResourceReward(Resolve<IGameDefinitionDataProvider>().Get<ResourceDefinition>("gold"), 500, default)] };
        var key = new InventoryItemDefinition("key") { PossibleTargets = [new Door()] };
        game.Do(list.Open);
        Assert.Empty(Rows());

        game.Do(() => Resolve<IInventoryService>().ModifyEntry(purse, 3));
        game.Do(() => Resolve<IInventoryService>().ModifyEntry(key, 1));
        Assert.Equal(["undefined: purse ×3", "undefined: key ×1"], Rows().Select(row => $"{TextOf(row, "Name")} {TextOf(row, "Amount")}"));

        ConfirmationMessages.ShowConfirmationMessage? question = null;
        Resolve<IMessageHubService>().Subscribe<ConfirmationMessages.ShowConfirmationMessage>(asked => question = asked, this);
        game.Do(Rows()[1].Use);
        Assert.Null(question);

        game.Do(Rows()[0].Use);
        Assert.Equal("×3", TextOf(Rows()[0], "Amount"));
        game.Do(question!.ConfirmAction!);
        Assert.Equal(("×2", 500L), (TextOf(Rows()[0], "Amount"), Resolve<IResourcesDataProvider>().GetResourceAmount("gold")));
    }

    [Fact]
    public void A_scrolled_list_reports_items_that_enter_or_leave_the_viewport()
    {
        game.Do(list.Open);
        for (int i = 0; i < 20; i++)
            game.Do(() => Resolve<IInventoryService>().ModifyEntry(new InventoryItemDefinition($"item{i}"), 1));
        var heard = new List<string>();
        Action<IScrollRectVisibilityItem> Hear(string what) => item => heard.Add($"{item.GetDefinitionId()} {what}");
        list.Find<ScrollRectVisibilityChecker>()!.Setup(Rows(), isVertical: true, Hear("in view"), Hear("comes"), Hear("goes"), Hear("out of view"));
        game.Frame();
        Assert.Equal(20, heard.Count);
        Assert.Equal(("item0 in view", "item19 out of view"), (heard[0], heard[^1]));

        var content = list.Find<ScrollView>()!.Content!;
        foreach (var (way, told) in new[] { (40, ""), (1, "item0 goes"), (200, "item0 out of view"), (-150, "item0 comes"), (-91, "item0 in view") })
        {
            heard.Clear();
            content.AnchoredPosition += new Vector2(0, way);
            game.Frame();
            Assert.Equal(told, string.Join(", ", heard.Where(line => line.StartsWith("item0 "))));
        }
    }

    List<InventoryItemView> Rows()
    {
        var rows = new List<InventoryItemView>();
        list.FindAll(rows);
        return rows;
    }

    static string TextOf(InventoryItemView row, string name) => row.Transform.Find(name)!.Get<Text>()!.Content;

    sealed class Door : IPossibleTarget;
}
