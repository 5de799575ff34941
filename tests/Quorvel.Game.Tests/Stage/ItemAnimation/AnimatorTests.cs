using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.ItemAnimation;

namespace Quorvel.Tests.ItemAnimation;

public sealed class AnimatorTests
{
    [Fact]
    public void Entering_a_state_calls_listeners_and_leaving_it_runs_its_behaviours()
    {
        using var files = new AssetFolder(
            ("Door.xml", """<Template><Object name="Door"><Animator controller="@DoorAnimator"/><AnimatorEventPublisher/></Object></Template>"""),
            ("DoorAnimator.xml", """
                <AnimatorController>
                  <Int name="AnimationState"/> <Bool name="Open"/>
                  <State name="Idle"><StateEntered/></State>
                  <State name="Knock"><StateEntered/><SetDefaultStateOnExit/><SetBoolState stateName="Open" state="true" onExit="true"/><Go to="Idle" when="!Open"/></State>
                  <Any to="Knock" when="AnimationState = 10"/>
                </AnimatorController>
                """));
        using var game = HeadlessHost.Start(files.Options with { Assemblies = [typeof(GameMarker).Assembly] });
        var door = game.Load<SceneObject>("Door").Result!.Clone();
        var (animator, publisher) = (door.Get<Animator>()!, door.Get<AnimatorEventPublisher>()!);
        var heard = 0;
        void Hear()
        {
            heard++;
            publisher.RemoveStateListener(Hear);
        }
        publisher.AddStateListener("Base.Knock", Hear);
        publisher.AddStateListener("Base.Knock", Hear);

        Animations.Play(null, Animations.UnitAnimations.Shoot);
        Animations.Play(animator, Animations.UnitAnimations.Shoot);
        game.Frame();
        // Both registrations existed when the state was entered, and each call removed one.
        Assert.Equal(2, heard);
        game.Frame();
        Assert.Equal(("Idle", 0, true), (animator.CurrentState!.Name, animator.GetInteger(Animations.MainControlVariable), animator.GetBool("Open")));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Animator_resumes_after_a_pause_even_if_its_state_has_changed()
    {
        const string Knock = "<SetAnimatorInteger animator=\"#door\" name=\"AnimationState\" value=\"10\"/>";
        using var files = new AssetFolder(
            ("Door.xml", $"""
                <Template><Object name="Door" id="door"><Animator controller="@DoorAnimator"/>
                  <ItemAnimationContainer actionOnFinish="None"><animation><Sequence>{Knock}{Knock}<Manual/></Sequence></animation></ItemAnimationContainer>
                </Object></Template>
                """),
            ("DoorAnimator.xml", """<AnimatorController><Int name="AnimationState"/><State name="Idle"/></AnimatorController>"""));
        using var game = HeadlessHost.Start(files.Options with { Assemblies = [typeof(GameMarker).Assembly] });
        StandaloneItemAnimation.Register();
        var door = game.Load<SceneObject>("Door").Result!.Clone();
        var (animator, container) = (door.Get<Animator>()!, door.Get<ItemAnimationContainer>()!);

        container.Play();
        container.Paused = true;
        Assert.Equal(0, animator.Speed);
        Animations.PlayDefault(animator);
        container.Paused = false;
        Assert.Equal(1, animator.Speed);
    }
}
