namespace Quorvel.StateCharts.Tests;

/// <summary>An example of the library's use: a machine that checks its water, heats it and pours a cup.</summary>
public class CoffeeMachineExample
{
    static readonly IStateChartEvent Order = StateChartFactory.CreateEvent("Order");
    static readonly IStateChartEvent Cancel = StateChartFactory.CreateEvent("Cancel");

    readonly List<string> display = [];
    readonly IStateChart machine;
    IStateChartDoActivity? heating;
    int cupsOfWater = 1;

    public CoffeeMachineExample()
    {
        machine = StateChartFactory.Create(Declare);
        machine.Start();
    }

    void Declare(IStateChartEditor editor)
    {
        var ready = editor.State("Ready");
        var isThereWater = editor.Choice("IsThereWater");
        var brewing = editor.State("Brewing");

        editor.Initial().Transition().Target(ready);
        ready.Entry(() => display.Add("Ready"));
        ready.Event(Order).Target(isThereWater);
        isThereWater.Transition().Condition(() => cupsOfWater > 0).Target(brewing);
        isThereWater.Transition().Effect(() => display.Add("Please fill in water")).Target(ready);

        // Declared once on the outer state, these apply to all states inside it.
        brewing.Exit(() => display.Add("Heater off"));
        brewing.Event(Cancel).Target(ready);
        brewing.Transition().Effect(() => display.Add("Enjoy!")).Target(ready);
        DeclareBrewing(brewing.Nest());
    }

    void DeclareBrewing(IStateChartEditor editor)
    {
        var heat = editor.State("Heat");
        var pour = editor.State("Pour");

        editor.Initial().Transition().Target(heat);
        heat.Entry(() => display.Add("Heating"));
        heat.Do(activity => heating = activity);
        heat.Transition().Target(pour);
        pour.Entry(() => cupsOfWater--);
        pour.Transition().Target(editor.Final());
    }

    [Fact]
    public void An_order_pours_a_cup_once_the_water_is_hot_and_the_next_one_needs_more_water()
    {
        machine.Trigger(Order);
        heating!.Complete();
        machine.Trigger(Order);

        Assert.Equal(["Ready", "Heating", "Heater off", "Enjoy!", "Ready", "Please fill in water", "Ready"], display);
    }

    [Fact]
    public void Cancelling_an_order_keeps_the_water_and_ends_the_heating()
    {
        machine.Trigger(Order);
        machine.Trigger(Cancel);

        Assert.False(heating!.Complete());
        Assert.Equal(["Ready", "Heating", "Heater off", "Ready"], display);
        Assert.Equal(1, cupsOfWater);
    }
}
