// The client lives on one main thread with one set of singletons, so its tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
