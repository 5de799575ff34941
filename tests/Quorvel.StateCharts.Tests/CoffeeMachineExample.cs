namespace Quorvel.StateCharts.Tests;

/// <summary>How to use the library: a machine that checks its water, heats it and pours a cup.</summary>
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

        // Whatever happens inside, the way out of a state is declared once.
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
    public void A_cup_is_poured_once_the_water_is_hot_and_the_next_one_needs_new_water()
    {
        machine.Trigger(Order);
        heating!.Complete();
        machine.Trigger(Order);

        Assert.Equal(["Ready", "Heating", "Heater off", "Enjoy!", "Ready", "Please fill in water", "Ready"], display);
    }

    [Fact]
    public void A_cancelled_order_keeps_the_water_and_its_heating_has_no_say_any_more()
    {
        machine.Trigger(Order);
        machine.Trigger(Cancel);

        Assert.False(heating!.Complete());
        Assert.Equal(["Ready", "Heating", "Heater off", "Ready"], display);
        Assert.Equal(1, cupsOfWater);
    }
}
