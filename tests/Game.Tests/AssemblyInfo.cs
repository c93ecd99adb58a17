// The engine is one a process, so tests run one after the other; ./test runs the rooms side by side.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
