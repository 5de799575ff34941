namespace Quorvel.StateCharts.Tests;

public class StateChartTests
{
    static readonly IStateChartEvent Go = StateChartFactory.CreateEvent("Go");
    static readonly IStateChartEvent Back = StateChartFactory.CreateEvent("Back");

    [Fact]
    public void Everything_in_a_step_runs_in_a_fixed_order()
    {
        var chart = new TracedChart((trace, editor) =>
        {
            var all = trace.State(editor, "All");
            var inAll = all.Nest();
            var from = trace.State(inAll, "From");
            var a = trace.Working(from.Nest(), "A");
            var to = trace.State(inAll, "To");
            var b = trace.Working(to.Nest(), "B");
            var notB = trace.State(to.Nest(), "NotB");

            editor.Initial().Transition().Target(all);
            inAll.Initial().Transition().Target(from);
            from.Nest().Initial().Transition().Target(a);
            to.Nest().Initial().Transition().Target(notB);
            all.Event(Go).Effect(trace.Effect("stay"));
            a.Event(Go).Effect(trace.Effect("move")).Target(b);
        });

        Assert.Equal("+All +From +A do A", chart.Started);
        Assert.Equal("!A stay -A -From move +To +B do B", chart.Trigger(Go));
    }

    // The chart is Outer > Middle > (A, B), with X beside Outer. A moves to B on the same event that the given state reacts to.
    [Theory]
    [InlineData("Outer", "stays", "outer -A inner +B do B")]
    [InlineData("Outer", "B", "-A -Middle inner outer +Middle +B do B")]
    [InlineData("Outer", "X", "-A -Middle -Outer inner outer +X")]
    [InlineData("Outer", "Outer", "-A -Middle -Outer inner outer +Outer +Middle +A")]
    [InlineData("Middle", "X", "-A -Middle -Outer inner outer +X")]
    [InlineData("Middle", "A", "-A inner outer +A")]
    public void An_inner_and_an_outer_state_both_react_and_the_outer_target_wins(string who, string target, string expected)
    {
        var chart = new TracedChart((trace, editor) =>
        {
            var outer = trace.State(editor, "Outer");
            var x = trace.State(editor, "X");
            var middle = trace.State(outer.Nest(), "Middle");
            var a = trace.State(middle.Nest(), "A");
            var b = trace.Working(middle.Nest(), "B");
            editor.Initial().Transition().Target(outer);
            outer.Nest().Initial().Transition().Target(middle);
            middle.Nest().Initial().Transition().Target(a);

            a.Event(Go).Effect(trace.Effect("inner")).Target(b);
            x.Event(Back).Target(b);
            var reaction = (who == "Outer" ? outer : middle).Event(Go).Effect(trace.Effect("outer"));
            if (target != "stays")
            {
                reaction.Target(target switch { "A" => a, "B" => b, "X" => x, _ => outer });
            }
        });

        Assert.Equal(expected, chart.Trigger(Go));
        if (target == "X")
        {
            Assert.Equal("-X +Outer +Middle +B do B", chart.Trigger(Back));
        }
    }

    [Fact]
    public void A_state_reacts_once_to_an_event_however_its_inner_states_were_entered()
    {
        var chart = new TracedChart((trace, editor) =>
        {
            var outer = trace.State(editor, "Outer");
            var middle = trace.State(outer.Nest(), "Middle");
            var inner = trace.State(middle.Nest(), "Inner");
            var other = trace.State(outer.Nest(), "Other");
            editor.Initial().Transition().Target(inner);
            outer.Event(Go).Effect(trace.Effect("outer"));
            middle.Event(Go).Target(other);
        });

        Assert.Equal("+Outer +Middle +Inner", chart.Started);
        Assert.Equal("outer -Inner -Middle +Other", chart.Trigger(Go));
    }

    [Fact]
    public void An_initial_vertex_waits_for_its_guard_while_its_state_is_active()
    {
        var open = false;
        var chart = new TracedChart((trace, editor) =>
        {
            var room = trace.State(editor, "Room");
            var hall = trace.State(editor, "Hall");
            var desk = trace.State(room.Nest(), "Desk");
            editor.Initial().Transition().Target(room);
            room.Nest().Initial().Transition().Condition(() => open).Target(desk);
            room.Event(Go).Effect(trace.Effect("look"));
            room.Event(Back).Target(hall);
            hall.Event(Go).Target(hall);
            hall.Event(Back).Target(room);
        });

        Assert.Equal("+Room", chart.Started);
        Assert.Equal("look", chart.Trigger(Go));
        Assert.Equal("-Room +Hall", chart.Trigger(Back));
        open = true;
        Assert.Equal("-Hall +Hall", chart.Trigger(Go));
        Assert.Equal("-Hall +Room +Desk", chart.Trigger(Back));
    }

    [Fact]
    public void A_final_vertex_completes_its_state_or_ends_the_run_which_can_be_started_again()
    {
        var chart = new TracedChart((trace, editor) =>
        {
            var trip = trace.State(editor, "Trip");
            var ride = trace.Working(trip.Nest(), "Ride");
            var home = trace.Working(editor, "Home");
            editor.Initial().Transition().Target(trip);
            trip.Nest().Initial().Transition().Target(ride);
            ride.Transition().Target(trip.Nest().Final());
            trip.Transition().Effect(trace.Effect("arrive")).Target(home);
            home.Event(Go).Target(editor.Final());
            home.Event(Back).Target(trip.Nest().Final());
        });

        chart.Chart.Start();
        Assert.Equal("", chart.TakeSteps());
        Assert.Equal("-Ride -Trip arrive +Home do Home", chart.Complete("Ride"));
        Assert.Equal("!Home -Home +Trip -Trip arrive +Home do Home", chart.Trigger(Back));
        Assert.Equal("!Home -Home finished", chart.Trigger(Go));
        Assert.Equal("", chart.Trigger(Go));
        chart.Chart.Start();
        Assert.Equal("+Trip +Ride do Ride", chart.TakeSteps());
    }

    [Fact]
    public void Shared_work_is_complete_when_every_part_is_and_all_have_started()
    {
        IStateChartDoActivity? shared = null;
        var visits = 0;
        var chart = new TracedChart((trace, editor) =>
        {
            var work = trace.State(editor, "Work");
            editor.Initial().Transition().Target(work);

            // The first visit completes immediately. The second one lasts, although it starts while the first completion is processed.
            work.Do(activity =>
            {
                shared = activity;
                if (++visits == 1)
                {
                    Assert.True(activity.Complete());
                    Assert.True(activity.Complete());
                    Assert.False(activity.Complete());
                }
            });
            work.Do(_ => trace.Effect("second")());
            work.Transition().Condition(() => visits < 3).Target(work);
            work.Transition().Target(editor.Final());

            // Completed during a step: the state moves on when the step ends.
            work.Event(Go).Effect(() => shared!.Complete()).Effect(trace.Effect("later"));
        });

        Assert.Equal("+Work second -Work +Work second", chart.Started);
        shared!.Complete();
        Assert.Equal("", chart.TakeSteps());
        Assert.Equal("later -Work +Work second", chart.Trigger(Go));
    }

    [Fact]
    public void The_first_transition_whose_guards_hold_is_taken_and_a_choice_needs_one()
    {
        var mood = 0;
        var chart = new TracedChart((trace, editor) =>
        {
            var start = trace.State(editor, "Start");

            // A choice is decided before its enclosing state is entered, and this one always leads out of that state.
            var choice = trace.State(editor, "Unseen").Nest().Choice("Mood");
            editor.Initial().Transition().Target(start);
            start.Event(Go).Condition(() => mood < 0).Effect(trace.Effect("grumble"));
            start.Event(Go).Target(choice);
            choice.Transition().Condition(() => mood > 0).Condition(() => mood > 1).Effect(trace.Effect("sing")).Target(start);
            choice.Transition().Condition(() => mood > 0).Effect(trace.Effect("hum")).Target(start);
        });

        mood = -1;
        Assert.Equal("grumble", chart.Trigger(Go));
        mood = 1;
        Assert.Equal("-Start hum +Start", chart.Trigger(Go));
        mood = 2;
        Assert.Equal("-Start sing +Start", chart.Trigger(Go));
        mood = 0;
        var error = Assert.Throws<InvalidOperationException>(() => chart.Trigger(Go));
        Assert.Equal("No conditions were met and 'Choice' could not transition to any of the options", error.Message);
    }

    [Fact]
    public void A_chart_cannot_be_triggered_from_inside_a_step()
    {
        Exception? refused = null;
        var chart = new TracedChart((trace, editor) =>
        {
            // Caught here, as a message hub would, so that the step itself continues.
            void TriggerFromInside() => refused = Record.Exception(() => editor.StateChart.Trigger(Back));
            var first = trace.Working(editor, "First");
            var second = trace.State(editor, "Second");
            editor.Initial().Transition().Target(first);
            first.Entry(TriggerFromInside);
            first.Transition().Effect(TriggerFromInside).Target(second);
            second.Event(Go).Effect(TriggerFromInside).Target(first);
            first.Event(Back).Target(second);
            second.Event(Back).Target(first);
        });

        void AssertRefused(string running) => Assert.Equal(
            $"Incorrect StateChart flow: Trigger '{running}', automatically called Trigger 'StateChartTests~Back' in the same StackTrace.",
            Assert.IsType<InvalidOperationException>(refused).Message);

        Assert.Equal("+First do First", chart.Started);
        AssertRefused("StateChart~CompletionTrigger");
        refused = null;
        Assert.Equal("-First +Second", chart.Complete("First"));
        AssertRefused("StateChart~CompletionTrigger");
        Assert.Equal("-Second +First do First", chart.Trigger(Go));
        AssertRefused("StateChartTests~Go");
        Assert.Equal("!First -First +Second", chart.Trigger(Back));
    }

    [Fact]
    public void After_a_failed_trigger_the_chart_rejects_all_others()
    {
        var chart = new TracedChart((trace, editor) =>
        {
            var state = trace.State(editor, "State");
            editor.Initial().Transition().Target(state);
            state.Event(Go).Effect(() => throw new TimeoutException());
            state.Event(Back).Target(state);
        });

        Assert.Throws<TimeoutException>(() => chart.Trigger(Go));
        Assert.Contains("'StateChartTests~Go'", Assert.Throws<InvalidOperationException>(() => chart.Trigger(Back)).Message);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_endless_cycle_of_completed_states_throws_instead_of_hanging(bool withWork)
    {
        var chart = StateChartFactory.Create(editor =>
        {
            var state = editor.State();
            editor.Initial().Transition().Target(state);
            state.Transition().Target(state);
            if (withWork)
            {
                state.Do(activity => activity.Complete());
            }
        });

        Assert.Contains("endless loop", Assert.Throws<InvalidOperationException>(chart.Start).Message);
    }

    [Fact]
    public void Invalid_declarations_are_rejected()
    {
        Assert.Equal("Duplicated inital vertex", Refusal(editor =>
        {
            editor.Initial();
            editor.Initial();
        }));
        Assert.Equal("Error, can't have transition", Refusal(editor => editor.Final().Transition()));

        var aimless = StateChartFactory.Create(editor => editor.State());
        Assert.Throws<InvalidOperationException>(() => aimless.Trigger(Go));
        Assert.Throws<InvalidOperationException>(aimless.Start);

        static string Refusal(StateChartEditDelegate declare) =>
            Assert.Throws<InvalidOperationException>(() => StateChartFactory.Create(declare)).Message;
    }

    [Fact]
    public void Events_are_compared_by_reference_and_described_by_file_and_name()
    {
        var otherGo = StateChartFactory.CreateEvent("_go", "/somewhere/else/StateChartTests.cs");
        var chart = new TracedChart((trace, editor) =>
        {
            var state = trace.State(editor, "State");
            editor.Initial().Transition().Target(state);
            state.Event(Go).Target(state);
        });

        Assert.Equal("StateChartTests~Go", Go.ToString());
        Assert.Equal("StateChartTests~Go", otherGo.ToString());
        Assert.Equal("", chart.Trigger(otherGo));
        Assert.Equal("-State +State", chart.Trigger(Go));
        Assert.Matches("^event_[0-9]+$", StateChartFactory.CreateEvent().ToString());
    }

    [Fact]
    public void OnStateChartCreated_lets_a_logger_observe_every_chart()
    {
        List<string> log = [];
        StateChartFactory.OnStateChartCreated = created =>
        {
            created.StateEntryEvent += (_, state) => log.Add($"enter {created.Describe(state)}");
            created.StateExitEvent += (_, state) => log.Add($"leave {created.Describe(state)}");
        };
        try
        {
            StateChartFactory.Create(editor =>
            {
                var boot = editor.State("Boot");
                var unnamed = editor.State();
                editor.Initial().Transition().Target(boot);
                boot.Transition().Target(unnamed);
                unnamed.Nest("/games/Menu.cs").Initial().Transition().Target(unnamed.Nest().State("Shop"));
            }).Start();
        }
        finally
        {
            StateChartFactory.OnStateChartCreated = null;
        }

        Assert.Equal(
            ["enter StateChartTests~Boot", "leave StateChartTests~Boot", "enter StateChartTests~State_1", "enter Menu~Shop"], log);
    }

    [Fact]
    public void Triggering_allocates_nothing()
    {
        var chart = StateChartFactory.Create(editor =>
        {
            var state = editor.State();
            var choice = editor.Choice("Choice");
            editor.Initial().Transition().Target(state);
            state.Event(Go).Target(choice);
            choice.Transition().Condition(() => true).Effect(() => { }).Target(state);
        });
        chart.Start();
        chart.Trigger(Go);

        Assert.Equal(0, Memory.TakenBy(() =>
        {
            for (var i = 0; i < 100; i++)
                chart.Trigger(Go);
        }));
    }
}
