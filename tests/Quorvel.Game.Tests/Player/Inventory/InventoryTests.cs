using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Inventory;

namespace Quorvel.Tests.Inventory;

/// <summary>The list of items. No item of the game is in it yet, so that it has no door.</summary>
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
    public void An_item_is_used_up_for_its_reward_after_a_question_and_on_something_only_where_that_is()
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

    List<InventoryItemView> Rows()
    {
        var rows = new List<InventoryItemView>();
        list.FindAll(rows);
        return rows;
    }

    static string TextOf(InventoryItemView row, string name) => row.Transform.Find(name)!.Get<Text>()!.Content;

    sealed class Door : IPossibleTarget;
}
