using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Graphics;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.Tests.InputRestrictions;

public sealed class InputRestrictionTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly MessageHubService hub = new(new CoreMessageHubMainChannel());
    readonly InputRestrictionModel model = new();
    readonly InputRestrictionService service;

    public InputRestrictionTests() => service = new(model, hub);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Support_tools_and_whitelisted_objects_stay_usable_when_everything_is_restricted()
    {
        var (button, support, tools) = (new SceneObject("Button"), new SceneObject("SupportButton"), new SceneObject("DebugPanel"));
        var switchInTools = new SceneObject("Switch");
        switchInTools.Transform.SetParent(tools.Transform);
        service.Initialize();

        service.RestrictAll();
        Assert.Equal([false, true, true], new[] { button, support, switchInTools }.Select(model.IsUiObjectInteractable));

        service.AddUiElementToWhitelist(button);
        Assert.True(model.IsUiObjectInteractable(button) && model.IsUiDraggingEnabledForSceneObject(button));

        service.Dispose();
        Assert.True(model is { AreUiObjectsInteractable: true, IsUnitMergingEnabled: true, WhitelistedUiElements.Count: 0 });
        Assert.DoesNotContain(false, model.IsUnitSpawningEnabled);
    }

    [Fact]
    public void Buttons_of_a_popup_shine_only_during_tutorials()
    {
        game.Dispose();
        using var menu = GameFiles.EnterMenu();
        var messages = Scenes.Active.Container!.Resolve<IMessageHubService>();
        bool DoesShine() => Scenes.FindActive("GenericDecisionPopup")!.Find<ShineEffect>() is { Enabled: true };

        menu.Do(() => messages.Publish(ConfirmationMessages.BeforeLoss("Leave?", "", "No", "Yes", () => { })));
        menu.RunUntil(() => Scenes.FindActive("GenericDecisionPopup") is not null, maxSeconds: 10);
        Assert.False(DoesShine());
        menu.Do(() => messages.Publish(new TutorialMessages.TutorialStarted(default)));
        Assert.True(DoesShine());
    }

    [Fact]
    public void Objects_of_a_whitelisted_group_shine_until_they_merge()
    {
        var (first, second) = (new SceneObject("First", asRect: true), new SceneObject("Second", asRect: true));
        var target = new SceneObject("Picture", asRect: true);
        first.Add<ShineTarget>().Target = target;
        service.Initialize();
        service.RestrictAll();
        service.AddUiGroupToWhitelist("units");

        hub.Publish(new TutorialMessages.TutorialUiSceneObjectCreatedMessage(first, "units", "a"));
        hub.Publish(new TutorialMessages.TutorialUiSceneObjectCreatedMessage(second, "buttons", "b"));
        Assert.Equal((true, false), (model.IsObjectWhitelisted(first), model.IsObjectWhitelisted(second)));
        Assert.True(target.Get<ShineEffect>()!.Enabled);

        hub.Publish(new TutorialMessages.UnitsMergedMessage(first, second));
        Assert.False(model.IsObjectWhitelisted(first));
        Assert.False(target.Get<ShineEffect>()!.Enabled);
    }

    [Fact]
    public void Model_holds_the_new_value_when_the_message_is_published()
    {
        List<string> heard = [];
        hub.Subscribe<InputRestrictionMessages.EnableUnitSpawning>(
            m => heard.Add($"{m.DeckSlotId} {string.Join("", model.IsUnitSpawningEnabled.Select(on => on ? '+' : '-'))}"), this);
        service.Initialize();

        service.SetUnitSpawningEnabled(false);
        service.SetUnitSpawningEnabled(true, 3);
        Assert.Throws<IndexOutOfRangeException>(() => service.SetUnitSpawningEnabled(true, 5));

        Assert.Equal(["-1 -----", "3 ---+-"], heard);
    }

    [Fact]
    public void Long_press_requires_a_single_resting_finger()
    {
        var touch = new SceneObject("Touch").Add<CustomTouchInput>();
        var middle = new Vector2(500, 900);

        game.Touch.Down(0, middle);
        game.Step(0.9f);
        Assert.False(touch.Fingers[0].LongPress);
        game.Step(0.3f);
        Assert.True(touch.Fingers[0].LongPress);

        game.Touch.Down(1, middle + new Vector2(100, 0));
        game.Step(0.1f);
        Assert.False(touch.Fingers[0].LongPress);
        game.Touch.Up(1);
        game.Step(2);
        Assert.False(touch.Fingers[0].LongPress);

        game.Touch.Up(0);
        game.Step(0.5f);
        game.Touch.Down(0, middle);
        game.Step(0.1f);
        game.Touch.Move(0, middle + new Vector2(0, 400));
        game.Step(2);
        Assert.False(touch.Fingers[0].LongPress);
    }
}
