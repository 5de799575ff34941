using System.Numerics;
using Quorvel.Application;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;
using Quorvel.TutorialScenes;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Tests.TutorialScenes;

public sealed class RunnerTests
{
    const TutorialKeys First = TutorialKeys.AppIntro, Second = TutorialKeys.CampaignIntro;

    static void AssertEverythingCanBeTouched() => Assert.Null(TutorialTraces.Find(Scenes.Find("MainScene")!.Container!));

    [Fact]
    public void Steps_run_once_in_order_and_continue_after_a_failure()
    {
        using var small = new SmallTutorials(
            (First, """<NoteStep text="a"/><NoteStep fails="true"/><NoteStep text="b"/><WaitForSecondsStep seconds="1"/>"""),
            (Second, """<NoteStep text="c"/>"""));

        Assert.True(small.Trigger(First));
        Assert.False(small.Trigger(Second));
        small.Game.RunUntil(() => NoteStep.Notes.Contains("b"), maxSeconds: 5);
        Assert.False(SmallTutorials.Resolve<IInputRestrictionDataProvider>().AreUiObjectsInteractable);
        Assert.NotNull(Scenes.FindActive("TutorialInputBlocker"));

        small.RunToEnd();
        small.Game.Step(0.5f);
        Assert.Equal("AppIntro started, a, b, AppIntro finished", small.Happened);
        AssertEverythingCanBeTouched();
        Assert.False(Scenes.IsLoaded("AppIntro"));
        Assert.Contains(small.Game.Errors, error => error.Contains("This step fails."));

        Assert.False(small.Trigger(First));
        Assert.False(small.Trigger(TutorialKeys.None));
        Assert.False(small.Trigger(TutorialKeys.QuestTutorial));

        (string, int)? firstStep = null;
        SmallTutorials.Resolve<IMessageHubService>().Subscribe<TutorialMessages.TutorialStarted>(
            _ => firstStep = (small.Service.CurrentStepName, small.Service.CurrentStepId), this);
        Assert.True(small.Trigger(Second));
        small.RunToEnd();
        Assert.Equal("CampaignIntro started, c, CampaignIntro finished", small.Happened);
        Assert.Equal(("", 0), firstStep);
    }

    [Fact]
    public void Tutorial_stopped_while_loading_or_running_can_be_restarted()
    {
        using var small = new SmallTutorials((First, """
            <ShowTutorialInfoViewStep descriptionKey="Crafting_InstantFinishExplanation" show="true"/>
            <NoteStep text="a"/><WaitForSecondsStep seconds="100"/><NoteStep text="too late"/>
            """));

        small.Trigger(First);
        small.Game.Do(() => small.Service.StopTutorial(forceCloseAllRelevantPanels: true));
        small.Game.Step(1);
        Assert.Equal("", small.Happened);
        AssertEverythingCanBeTouched();

        // An alert stops a running tutorial.
        Assert.True(small.Trigger(First));
        small.Game.RunUntil(() => NoteStep.Notes.Contains("a"), maxSeconds: 5);
        small.Game.Do(() => SmallTutorials.Resolve<IMessageHubService>().Publish(new AlertMessages.ShowErrorMessage("Oh.", null, null, null)));
        small.Game.Step(1);
        Assert.Equal("AppIntro started, a", small.Happened);
        small.Game.Do(() => SmallTutorials.Resolve<IUiService>().CloseAllUiOnLayer(UiLayers.AboveEverything));
        small.Game.Step(1);
        AssertEverythingCanBeTouched();
        Assert.True(small.Trigger(First));
    }

    [Fact]
    public void Alert_resumes_a_battle_paused_by_a_tutorial()
    {
        using var small = new SmallTutorials((First, """<PauseBattleStep pauseBattle="true"/><WaitForSecondsStep seconds="100"/>"""));
        bool? isPaused = null;
        var hub = SmallTutorials.Resolve<IMessageHubService>();
        hub.Subscribe<BattleMessages.PauseBattleMessage>(message => isPaused = message.IsPaused, this);

        small.Trigger(First);
        small.Game.RunUntil(() => isPaused == true, maxSeconds: 5);
        small.Game.Do(() => hub.Publish(new AlertMessages.ShowErrorMessage("Oh.", null, null, null)));

        Assert.False(isPaused);
    }

    [Fact]
    public void Reload_during_a_tutorial_restores_multi_touch()
    {
        using var small = new SmallTutorials((First, """<SetActiveTutorialFinishedStep/><NoteStep text="a"/><WaitForSecondsStep seconds="100"/>"""));
        small.Trigger(First);
        small.Game.RunUntil(() => NoteStep.Notes.Contains("a"), maxSeconds: 5);

        var old = Scenes.Find("MainScene")!.Container;
        small.Game.Do(() => SmallTutorials.Resolve<IApplicationService>().Reload(ReloadReason.ResumeFromBackground));
        small.Game.RunUntil(() => Scenes.Find("MainScene")?.Container is { } now && now != old && Scenes.Active.Name == "BattleContextScene", maxSeconds: 30);

        Assert.False(small.Tutorials.IsTutorialRunning());
        Assert.True(TouchInput.MultiTouchEnabled);
    }

    [Fact]
    public void Castle_tutorial_does_not_start_while_the_castle_is_locked()
    {
        using var small = new SmallTutorials((TutorialKeys.QuickSpellSwapTutorial, """<NoteStep text="too early"/>"""));

        small.Game.Do(() => small.Service.LoadAndStartTutorial(TutorialKeys.QuickSpellSwapTutorial));
        small.Game.Step(1);

        Assert.Equal("", small.Happened);
        Assert.Contains(small.Game.Errors, error => error.Contains("TutorialUnsolvableException - QuickSpellSwapTutorial"));
        AssertEverythingCanBeTouched();
    }

    [Fact]
    public void Castle_tutorial_that_fails_to_start_is_only_tried_again_after_a_change_of_screen()
    {
        using var small = new SmallTutorials((TutorialKeys.RestoreCastleTutorial, """<NoteStep text="a"/>"""));

        // Without a message, the castle stays locked.
        small.Game.Do(() => SmallTutorials.Resolve<IResourceService>().ModifyResource("trophies", 100, publishResourceUpdatedMessage: false));
        Assert.True(small.Trigger(TutorialKeys.RestoreCastleTutorial));
        small.Game.Step(1);

        Assert.Equal("", small.Happened);
        Assert.False(small.Trigger(TutorialKeys.RestoreCastleTutorial));

        // This also publishes the message, and so unlocks the castle.
        small.Game.Do(() => SmallTutorials.Resolve<IResourceService>().ModifyResource("trophies", 1));
        small.Game.Do(() => SmallTutorials.Resolve<IMessageHubService>().Publish(
            new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToBattleTabStateEvent)));
        Assert.True(small.Trigger(TutorialKeys.RestoreCastleTutorial));
        small.RunToEnd();
        Assert.Contains("RestoreCastleTutorial finished", small.Happened);
    }

    [Fact]
    public void Tutorial_whose_scene_is_missing_does_not_start_and_is_not_tried_again()
    {
        using var small = new SmallTutorials();
        small.Service.ResetTutorial(First);

        Routine? start = null;
        small.Game.Do(() => start = SmallTutorials.Resolve<ICoroutineService>().StartCoroutine(small.Service.TryStartOrResumeTutorialAsync()));
        small.Game.RunUntil(() => !start!.IsRunning, maxSeconds: 5);

        Assert.Null(start!.Error);
        AssertEverythingCanBeTouched();
        Assert.False(small.Service.TryTutorialTrigger(First));
    }

    const string TwoButtons = """
        |<Object name="Buttons" at="fill" layer="UI"><Canvas/><UiRaycaster/><ExtendedCanvasScaler/><TutorialCanvas/>
        <Object name="Good" at="center" pos="0,300" size="300,100"><Image/><DefaultButton/><TutorialSceneObject key="Menu.Battle"/></Object>
        <Object name="Bad" at="center" pos="0,-300" size="300,100"><Image/><DefaultButton/></Object></Object>
        """;

    [Fact]
    public void Only_the_whitelisted_button_can_be_pressed_and_others_show_a_hint()
    {
        using var small = new SmallTutorials((First, """<SetTutorialRayCastBlockerStep unSet="true"/><NoteStep text="a"/><Press on="Menu.Battle"/>""" + TwoButtons));
        var hints = new List<string>();
        int badClicks = 0;
        SmallTutorials.Resolve<IMessageHubService>().Subscribe<FloatingTextMessages.SpawnFloatingTextMessage>(message => hints.Add(message.Text), this);
        small.Game.RunUntil(() => Scenes.FindActive("BattleHudPanel") is not null && Scenes.FindActive("BattleLoadingScreen") is null, maxSeconds: 30);
        small.Trigger(First);
        small.Game.RunUntil(() => NoteStep.Notes.Contains("a"), maxSeconds: 5);
        small.Game.Step(0.2f);
        Scenes.FindActive("Bad")!.Get<DefaultButton>()!.OnClick.Add(() => badClicks++);

        Assert.Throws<InvalidOperationException>(() => small.Game.Touch.Tap("Bad"));
        var bad = Scenes.FindActive("Bad")!;
        var point = Cameras.All.First(camera => camera == bad.Find<Canvas>(Search.Parents)!.Camera).WorldToScreen(bad.Transform.Position);
        small.Game.Touch.Tap(new Vector2(point.X, point.Y));
        small.Game.Step(0.5f);
        Assert.Equal(0, badClicks);
        Assert.Equal(["Not now. Follow the hand!"], hints);
        Assert.True(small.Tutorials.IsTutorialRunning(First));

        small.Game.Touch.Tap("Good");
        small.RunToEnd();
        Assert.Equal("AppIntro started, a, AppIntro finished", small.Happened);
    }

    [Fact]
    public void Taps_turn_the_pages_and_the_panel_closes_before_the_next_step()
    {
        using var small = new SmallTutorials((First, """<Say text="PostBattle_Intro1 PostBattle_Intro2"/><NoteStep text="read"/>"""));
        small.Trigger(First);
        small.Game.RunUntil(() => Scenes.FindActive("TutorialPanel") is not null, maxSeconds: 10);
        small.Game.Step(1);
        string first = GetSpeech();

        Tap();
        Assert.NotEqual(first, GetSpeech());
        Tap();
        Assert.EndsWith("read, AppIntro finished", small.Happened);
        Assert.Null(Scenes.FindActive("TutorialPanel"));

        string GetSpeech() => Scenes.FindActive("BottomLeft")!.Find<Text>()!.Content;
        void Tap()
        {
            small.Game.Touch.Tap(new Vector2(10, 10));
            small.Game.Step(1.2f);
        }
    }

    [Fact]
    public void Drag_step_finds_its_targets_by_key_prefix()
    {
        using var small = new SmallTutorials((First, """
            <ShowTutorialPanelStep>
              <data showHand="true" isDrag="true" handStartTutorialObjectId="Menu.Battle" handTargetTutorialObjectId="Map.Fight" handDragAnimationDuration="1"/>
            </ShowTutorialPanelStep><NoteStep text="shown"/>
            |<Object name="Buttons" at="fill" layer="UI"><Canvas/><TutorialCanvas/>
            <Object name="From" at="center" size="9,9"><TutorialSceneObject key="Menu.Battle"/></Object>
            <Object name="To" at="center" size="9,9"><TutorialSceneObject key="Map.Fight1"/></Object></Object>
            """));
        small.Trigger(First);
        small.Game.RunUntil(() => NoteStep.Notes.Contains("shown"), maxSeconds: 10);
    }

    [Fact]
    public void Every_tutorial_has_a_scene()
    {
        using var game = GameFiles.Load();
        var handlers = SmallTutorials.Resolve<IReadOnlyList<ITutorialKeyHandler>>();
        Assert.Equal(31, handlers.Count);
        Assert.All(handlers, handler => Assert.True(
            File.Exists(Path.Combine(GameFiles.Assets, handler.GetTutorialConfigScenePath() + ".xml")), handler.GetTutorialConfigScenePath()));
    }
}
