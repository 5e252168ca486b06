// Run one test at a time: the engine's clock, events and timers are static, and some tests change them.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
