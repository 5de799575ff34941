// The engine is one for the process: its tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
