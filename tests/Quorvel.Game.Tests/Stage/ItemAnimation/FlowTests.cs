using Quorvel.ItemAnimation;

namespace Quorvel.Tests.ItemAnimation;

public sealed class FlowTests
{
    const string A = "<SetPosition duration=\"0\" value=\"1,0,0\"/>", B = "<SetPosition duration=\"0\" value=\"2,0,0\"/>", C = "<SetPosition duration=\"0\" value=\"3,0,0\"/>";
    const string Second = "<Pause/>";

    /// <summary>The positions that the steps set show the order in which they ran.</summary>
    [Theory]
    [InlineData($"<Sequence repeats=\"2\">{A}{B}{C}</Sequence>", "123123123", false)]
    [InlineData($"<Sequence repeats=\"-1\">{A}{B}</Sequence>", "12121212121212121", true)]
    [InlineData($"<Sequence repeats=\"-1\">{A}{Second}</Sequence>", "111", true)]
    [InlineData($"<Sequence><Random><SetPosition><specialSettings active=\"false\"/></SetPosition>{C}</Random>{B}</Sequence>", "32", false)]
    [InlineData($"<Sequence><If isTrue=\"true\"><then>{A}</then><else>{B}</else></If><If><then>{A}</then><else>{B}</else></If></Sequence>", "12", false)]
    [InlineData(
        $"<Parallel><Sequence>{Second}{A}</Sequence><Sequence><WaitForStep stepToWaitFor=\"#last\"/>{C}</Sequence><Sequence id=\"last\">{Second}{B}</Sequence></Parallel>",
        "123", false)]
    [InlineData($"<Sequence><Parallel>{Second}<Rotate repeat=\"Loop\" value=\"0,0,90\"/></Parallel>{A}</Sequence>", "1", false)]
    [InlineData($"<Parallel>{A}<Stop/>{Second}{B}</Parallel>", "12", false)]
    public void Steps_run_in_the_order_defined_by_their_tree(string tree, string order, bool runs)
    {
        using var stage = new AnimationStage(tree);
        var item = stage.Make();
        var seen = "";
        item.Animation.All<SetPosition>(step => step.OnStepStarted = (_, _) => seen += (int)step.Value.X, alsoInactive: true);
        item.Play();
        for (int i = 0; i < 6; i++) item.UpdateAnimation(0.5f);
        Assert.Equal((order, runs), (seen, item.IsPlaying));
        Assert.Silent(stage.Game.Errors);
    }

    [Fact]
    public void Synchronised_containers_wait_for_each_other_and_send_shared_events_once()
    {
        using var stage = new AnimationStage(
            "<Sequence><Pause id=\"own\"/><Synchronize/><Synchronize/><SendGenericEvent type=\"landed\"/><Move duration=\"0\" value=\"1,0,0\"/><Pause/></Sequence>");
        var (quick, slow) = (stage.Make(), stage.Make());
        var heard = 0;
        ItemAnimationServices.ItemAnimationMessageHub.Subscribe(this, _ => heard++);
        slow.Animation.GetFirst<Pause>()!.Duration = 2;
        quick.Play(7);
        slow.Play(7);
        for (int i = 0; i < 15; i++) stage.Game.Frame(0.1f);
        Assert.Equal((0, 0), (quick.Transform.Position.X, heard));
        for (int i = 0; i < 10; i++) stage.Game.Frame(0.1f);
        Assert.Equal((1, 1, 1), (quick.Transform.Position.X, slow.Transform.Position.X, heard));
    }
}
