using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

public sealed class PickerTests : IDisposable
{
    readonly HeadlessHost game = GameFiles.EnterMenu();
    long paid;

    public void Dispose()
    {
        Assert.Silent(game.Errors);
        game.Dispose();
    }

    /// <summary>Adds a copy of the template to the menu's top bar.</summary>
    T Lay<T>(string template) where T : Component
    {
        game.RunUntil(() => Scenes.FindActive("TopBar") is not null, maxSeconds: 10);
        var asset = AssetSystem.Load<SceneObject>(template);
        game.Step(0.2f);
        return Scenes.Active.Container!.Instantiate(asset.Result!, Scenes.FindActive("TopBar")!.Transform).Get<T>()!;
    }

    GenericItemPickerView Open(string resource, long owned, long price)
    {
        var picker = Lay<GenericItemPickerView>("ItemPicker");
        var definition = new ResourceDefinition(resource);
        game.Do(() => picker.UpdateResourceAndPosition(
            new(new(definition, owned), new(definition, 0), new(definition, price)), Scenes.FindActive("MainMenuBottomBar")!.Rect!, chosen => paid = chosen.Amount));
        return picker;
    }

    [Theory]
    [InlineData("gold", 23, 100, "- - - - - - + + + + + +", "23 20 15 10 5 0 0 5 10 15 20 23 23")]
    [InlineData("wood", 250, 1000, "- - - + +", "250 200 100 0 100 200")]
    [InlineData("gold", 0, 100, "+ -", "0 0 0")]
    public void Payment_changes_in_whole_steps_and_stops_at_the_owned_amount(string resource, long owned, long price, string touches, string amounts)
    {
        var picker = Open(resource, owned, price);
        var view = picker.Find<ResourceView>()!;
        List<long> seen = [view.Resource.Amount];
        foreach (var touch in touches.Split(' '))
        {
            game.Do(touch == "+" ? picker.IncreaseAmount : picker.DecreaseAmount);
            seen.Add(view.Resource.Amount);
        }

        Assert.Equal(amounts, string.Join(' ', seen));
        game.Do(picker.Invest);
        Assert.Equal(seen[^1], paid);
        Assert.False(picker.Owner.ActiveSelf);
    }

    [Fact]
    public void Picker_stays_on_the_screen_beside_an_item_that_fills_it()
    {
        var picker = Open("gold", 10, 10);
        Span<System.Numerics.Vector3> corners = stackalloc System.Numerics.Vector3[4];
        picker.Rect.GetWorldCorners(corners);
        Span<System.Numerics.Vector3> screen = stackalloc System.Numerics.Vector3[4];
        Scenes.FindActive("TopBar")!.Rect!.GetWorldCorners(screen);
        Assert.True(corners[0].Y >= screen[0].Y - 0.01f && corners[2].Y <= screen[2].Y + 0.01f);
    }

    [Fact]
    public void Spin_picker_wraps_around()
    {
        var picker = Lay<GenericSpinPickerView>("SpinPicker");
        var chosen = new List<int>();
        game.Do(() => picker.SetData(index => { chosen.Add(index); return $"{index}"; }, 3, 0, areButtonsActive: true));
        game.Do(picker.OnLeft);
        game.Do(picker.OnRight);
        game.Do(picker.OnRight);
        Assert.Equal([0, 2, 0, 1], chosen);
    }
}
