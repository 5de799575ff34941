namespace Quorvel.StateCharts;

/// <summary>Declares a chart. The editor, and everything it hands out, is of use only until this method returns.</summary>
public delegate void StateChartEditDelegate(IStateChartEditor editor);

/// <summary>What a state does when it is entered or left.</summary>
public delegate void StateChartAction();

/// <summary>Whether a transition may be taken. It only looks: a guard may be asked often and in vain.</summary>
public delegate bool StateChartConditionDelegate();

/// <summary>What happens on the way, when a transition is taken.</summary>
public delegate void StateChartEffectDelegate();

/// <summary>Begins the work of a state, which lasts until <see cref="IStateChartDoActivity.Complete"/> is called.</summary>
public delegate void StateChartDoActivityDelegate(IStateChartDoActivity activity);
