// The log sinks belong to the process: one test at a time knows which lines are its own.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
