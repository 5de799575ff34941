// The engine, the log's sinks and the tuning values are shared by the whole process, so the tests of a project run one after the other. The projects
// run in parallel, each in its own process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
