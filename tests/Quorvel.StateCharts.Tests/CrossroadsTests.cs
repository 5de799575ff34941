namespace Quorvel.StateCharts.Tests;

/// <summary>Small charts with vertices that aren't states. Each step is an event, followed by what the chart does.</summary>
public class CrossroadsTests
{
    static readonly Dictionary<string, IStateChartEvent> Events =
        new[] { "Go", "Back", "Out", "End" }.ToDictionary(name => name, name => StateChartFactory.CreateEvent(name));

    static readonly Dictionary<string, Action<TracedChart, IStateChartEditor>> Charts = new()
    {
        // A house with a hall and a kitchen, which contains stove and sink. From the garden, the chart returns through the house's history.
        ["shallow history"] = (trace, editor) => DeclareHouse(trace, editor, inHouse => inHouse.ShallowHistory()),
        ["deep history"] = (trace, editor) => DeclareHouse(trace, editor, inHouse => inHouse.DeepHistory()),
        ["history with a first time"] = (trace, editor) =>
        {
            var house = trace.State(editor, "House");
            var hall = trace.State(house.Nest(), "Hall");
            var roof = trace.State(house.Nest(), "Roof");
            var history = house.Nest().ShallowHistory();
            history.Transition().Effect(trace.Effect("climb")).Target(roof);
            house.Nest().Initial().Transition().Target(history);
            editor.Initial().Transition().Target(house);
            roof.Event(Events["Go"]).Target(hall);
            house.Event(Events["Back"]).Target(house);
        },
        ["fork and join"] = (trace, editor) =>
        {
            var cook = trace.State(editor, "Cook");
            var soup = trace.Working(cook.Nest(), "Soup");
            var bread = trace.State(cook.Nest(), "Bread");
            var (start, served) = (editor.Fork("Start"), editor.Join("Served"));
            var meal = trace.State(editor, "Meal");
            editor.Initial().Transition().Target(start);
            start.Transition().Target(soup);
            start.Transition().Target(bread);
            soup.Event(Events["Go"]).Effect(trace.Effect("pour")).Target(served);
            bread.Event(Events["Back"]).Effect(trace.Effect("cut")).Target(served);
            served.Transition().Effect(trace.Effect("serve")).Target(meal);
            soup.Event(Events["Out"]).Target(meal);
        },
        ["junction"] = (trace, editor) =>
        {
            var (left, right, end) = (trace.State(editor, "Left"), trace.State(editor, "Right"), trace.State(editor, "End"));
            var junction = editor.Junction("Crossing");
            var visits = 0;
            editor.Initial().Transition().Target(left);
            left.Event(Events["Go"]).Target(junction);
            right.Event(Events["Go"]).Target(junction);
            junction.Transition().Condition(() => ++visits == 1).Target(right);
            junction.Transition().Target(end);
        },
        ["terminate"] = (trace, editor) =>
        {
            var room = trace.State(editor, "Room");
            var work = trace.Working(room.Nest(), "Work");
            editor.Initial().Transition().Target(room);
            room.Nest().Initial().Transition().Target(work);
            work.Event(Events["End"]).Effect(trace.Effect("bang")).Target(editor.Terminate());
        },
    };

    [Theory]
    [InlineData("shallow history", "+House +Hall", "Go: -Hall +Kitchen +Stove", "Go: -Stove +Sink", "Out: -Sink -Kitchen -House +Garden", "Back: -Garden +House +Kitchen +Stove")]
    [InlineData("deep history", "+House +Hall", "Go: -Hall +Kitchen +Stove", "Go: -Stove +Sink", "Out: -Sink -Kitchen -House +Garden", "Back: -Garden +House +Kitchen +Sink")]
    [InlineData("deep history", "+House +Hall", "Out: -Hall -House +Garden", "Back: -Garden +House +Hall")]
    [InlineData("history with a first time", "+House climb +Roof", "Go: -Roof +Hall", "Back: -Hall -House +House +Hall")]
    [InlineData("fork and join", "+Cook +Bread +Soup do Soup", "Back: cut", "Back: ", "Go: !Soup -Soup -Bread -Cook pour serve +Meal")]
    [InlineData("fork and join", "+Cook +Bread +Soup do Soup", "Go: !Soup pour", "Out: -Soup -Bread -Cook +Meal")]
    [InlineData("junction", "+Left", "Go: -Left +Right", "Go: -Right +End")]
    [InlineData("terminate", "+Room +Work do Work", "End: bang !Work terminated", "End: ", "start: +Room +Work do Work")]
    public void Events_cause_the_expected_steps(string name, string started, params string[] steps)
    {
        var chart = new TracedChart(Charts[name]);
        Assert.Equal(started, chart.Started);
        foreach (var step in steps)
        {
            var trigger = step[..step.IndexOf(':')];
            if (trigger == "start")
            {
                chart.Chart.Start();
            }

            Assert.Equal(step, $"{trigger}: {(trigger == "start" ? chart.TakeSteps() : chart.Trigger(Events[trigger]))}");
        }
    }

    static void DeclareHouse(TracedChart trace, IStateChartEditor editor, Func<IStateChartEditor, IStateChartVertexEditor> addHistory)
    {
        var (house, garden) = (trace.State(editor, "House"), trace.State(editor, "Garden"));
        var (hall, kitchen) = (trace.State(house.Nest(), "Hall"), trace.State(house.Nest(), "Kitchen"));
        var (stove, sink) = (trace.State(kitchen.Nest(), "Stove"), trace.State(kitchen.Nest(), "Sink"));
        editor.Initial().Transition().Target(house);
        house.Nest().Initial().Transition().Target(hall);
        kitchen.Nest().Initial().Transition().Target(stove);
        hall.Event(Events["Go"]).Target(kitchen);
        stove.Event(Events["Go"]).Target(sink);
        house.Event(Events["Out"]).Target(garden);
        garden.Event(Events["Back"]).Target(addHistory(house.Nest()));
    }
}
