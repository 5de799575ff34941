namespace Quorvel.StateCharts;

/// <summary>Declares a chart. Its editors have no effect after this method has returned.</summary>
public delegate void StateChartEditDelegate(IStateChartEditor editor);

/// <summary>An entry or exit action of a state.</summary>
public delegate void StateChartAction();

/// <summary>A transition's guard. It must have no side effects: it may be called often, even if the transition isn't taken.</summary>
public delegate bool StateChartConditionDelegate();

/// <summary>An action that runs when a transition is taken.</summary>
public delegate void StateChartEffectDelegate();

/// <summary>Starts a state's do-activity, which lasts until <see cref="IStateChartDoActivity.Complete"/> is called.</summary>
public delegate void StateChartDoActivityDelegate(IStateChartDoActivity activity);
