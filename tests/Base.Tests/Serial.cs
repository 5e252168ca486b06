// The engine's clock, events and timers exist once per process, and some tests set them.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
