// Run one test at a time: the client uses a single main thread and static singletons.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
