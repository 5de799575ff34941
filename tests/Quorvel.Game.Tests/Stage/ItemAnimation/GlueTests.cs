using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ticks;

namespace Quorvel.Tests.ItemAnimation;

public sealed class GlueTests
{
    [Fact]
    public void Container_replayed_within_the_tick_of_its_end_keeps_playing()
    {
        using var stage = new AnimationStage("<Move duration=\"0.1\" value=\"1,0,0\"/>");
        var ticks = new TickProvider();
        new QuorvelItemAnimationTicker(ticks).Initialize();
        var item = stage.Make();
        var again = false;
        ticks.Subscribe(_ =>
        {
            if (item.IsPlaying || again) return;
            again = true;
            item.Play();
        }, TriggerType.OncePerFrame);
        item.Play();
        for (int i = 0; i < 20; i++) ticks.Tick(0.05f);
        Assert.Equal((true, false), (again, item.IsPlaying));
        Assert.Equal(2, item.Transform.Position.X, 4);
    }

    [Fact]
    public void Cancelled_loads_never_call_back()
    {
        using var game = HeadlessHost.Start();
        var loads = new QuorvelLoadManager(Calls.Of<IAssetLoader>().Service, new SceneObject("Coroutines").Add<CoroutineService>());
        int loaded = 0;
        for (int i = 0; i < 3; i++) loads.LoadAsynchronous<ItemAnimationContainer>("coin", (_, _) => loaded++);
        loads.CancelAllPendingLoadOperations();
        game.Step(1);
        Assert.Equal(0, loaded);
    }

    [Fact]
    public void Animation_events_reach_all_enabled_listeners_of_their_name()
    {
        using var stage = new AnimationStage(
            ("Item", AnimationStage.Item("<SendGenericEvent type=\"landed\" onlyFirstInstance=\"false\"/>", "actionOnFinish=\"None\"")),
            ("Lamp", """
                <Object name="Lamp">
                  <GenericEventListenerEngineEvent type="landed" executeOnEvent="#lit.SetActive(true)"/>
                  <GenericEventListenerEngineEvent type="lost" executeOnEvent="#lit.SetActive(false)"/>
                  <Object name="Light" id="lit" active="false"/>
                </Object>
                """));
        new QuorvelItemAnimationMessageHub(new MessageHubService(new CoreMessageHubMainChannel())).Initialize();
        var (item, lamp) = (stage.Make(), Packaged.Load<SceneObject>("Lamp")!.Clone());
        var light = lamp.Transform.GetChild(0).Owner;
        item.Play();
        Assert.True(light.ActiveSelf);

        light.SetActive(false);
        lamp.SetActive(false);
        item.Play();
        Assert.False(light.ActiveSelf);
        lamp.SetActive(true);
        item.Play();
        Assert.True(light.ActiveSelf);
        Assert.Silent(stage.Game.Errors);
    }
}
