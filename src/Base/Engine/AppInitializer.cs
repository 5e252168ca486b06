namespace Gloamcraft.Base;

/// <summary>
/// Runs the two phases of the start once each, and remembers which thread is the main thread. The first phase can run on any
/// thread, and the second one needs the main thread.
/// </summary>
public static class AppInitializer
{
    private static readonly Phase NonMainThreadStuff = new("non-main thread stuff");
    private static readonly Phase MainThreadStuff = new("main thread stuff");
    private static int? mainThreadId;

    public static bool AmIOnMainThread => mainThreadId == Environment.CurrentManagedThreadId;

    public static bool InitializationOfNonMainThreadStuffInProgress => NonMainThreadStuff.InProgress;

    public static bool InitializationOfMainThreadStuffInProgress => MainThreadStuff.InProgress;

    /// <summary>Sets the actions of both phases. Without them, the phases do nothing.</summary>
    public static void SetExecutor(Action initializeNonMainThreadStuff, Action initializeMainThreadStuff)
    {
        NonMainThreadStuff.Steps = initializeNonMainThreadStuff;
        MainThreadStuff.Steps = initializeMainThreadStuff;
    }

    /// <summary>Called by the engine once on the main thread, before the first scene is loaded.</summary>
    public static void EngineRuntimeInitializeOnLoad()
    {
        mainThreadId = Environment.CurrentManagedThreadId;
        InitializeNonMainThreadStuff();
        InitializeMainThreadStuff();
    }

    public static void InitializeNonMainThreadStuff()
    {
        if (NonMainThreadStuff.Run() && NonMainThreadStuff.Failure is { } failure)
        {
            EngineLog.Error(
                "Exception thrown during App Initialization of non-main thread stuff (this exception will be logged again): "
                + failure);
        }
    }

    public static void InitializeMainThreadStuff()
    {
        if (!MainThreadStuff.Run())
            return;
        NonMainThreadStuff.ReportFailure();
        MainThreadStuff.ReportFailure();
    }

    private sealed class Phase(string name)
    {
        public Action? Steps;
        private bool executed;

        public bool InProgress { get; private set; }
        public Exception? Failure { get; private set; }

        /// <summary>Returns false when the phase has already run.</summary>
        public bool Run()
        {
            if (InProgress)
            {
                throw new InvalidOperationException(
                    $"AppInitialization of {name} is in already in progress, throwing Exception to avoid infinite loop.");
            }
            if (executed)
                return false;
            InProgress = true;
            try
            {
                Steps?.Invoke();
            }
            catch (Exception e)
            {
                Failure = e;
            }
            InProgress = false;
            executed = true;
            return true;
        }

        public void ReportFailure()
        {
            if (Failure != null)
                NLog.FatalError($"Exception thrown during App Initialization of {name}", Failure);
        }
    }
}
