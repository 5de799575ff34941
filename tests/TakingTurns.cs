// The engine, the sinks of the log and the tuning values belong to the process: the tests of a project take turns. Projects run side by side.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
