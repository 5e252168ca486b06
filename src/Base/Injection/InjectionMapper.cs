namespace Gloamcraft.Base;

/// <summary>
/// Lets the game replace classes of which the framework creates instances. The replacement is another class or a factory. Entries
/// are added in the first phase of the start and only read afterwards. A later entry replaces an earlier one.
/// </summary>
public class InjectionMapper
{
    private static readonly object InstanceLock = new();
    private static volatile InjectionMapper? instance;

    private readonly Dictionary<Type, Type> allSubstitutionTypes;
    private readonly Dictionary<Type, Delegate> allInstantiators;
    private bool initialized;

    public InjectionMapper()
        : this([], [])
    {
    }

    private InjectionMapper(Dictionary<Type, Type> substitutions, Dictionary<Type, Delegate> instantiators)
    {
        allSubstitutionTypes = substitutions;
        allInstantiators = instantiators;
    }

    public static InjectionMapper Instance
    {
        get
        {
            if (instance is { } existing)
                return existing;
            lock (InstanceLock)
                return instance ??= new InjectionMapper();
        }
    }

    public static void RegisterSubstitution<TOriginal, TSubstitution>() =>
        Instance.allSubstitutionTypes[typeof(TOriginal)] = typeof(TSubstitution);

    public static bool HasSubstitution<TOriginal>() => Initialized().allSubstitutionTypes.ContainsKey(typeof(TOriginal));

    public static Type GetSubstitution<TOriginal>() =>
        Initialized().allSubstitutionTypes.TryGetValue(typeof(TOriginal), out var type)
            ? type
            : throw new InvalidOperationException($"Substitution type for type {NameOf<TOriginal>()} doesn't exist.");

    public static void RegisterInstantiator<TResult>(Func<TResult> instantiator) => Register(instantiator);

    public static void RegisterInstantiator<T1, TResult>(Func<T1, TResult> instantiator) => Register(instantiator);

    public static void RegisterInstantiator<T1, T2, TResult>(Func<T1, T2, TResult> instantiator) => Register(instantiator);

    public static void RegisterInstantiator<T1, T2, T3, TResult>(Func<T1, T2, T3, TResult> instantiator) =>
        Register(instantiator);

    public static bool HasInstantiator<TResult>() => Find<Func<TResult>>() != null;

    public static bool HasInstantiator<T1, TResult>() => Find<Func<T1, TResult>>() != null;

    public static bool HasInstantiator<T1, T2, TResult>() => Find<Func<T1, T2, TResult>>() != null;

    public static bool HasInstantiator<T1, T2, T3, TResult>() => Find<Func<T1, T2, T3, TResult>>() != null;

    public static TResult Instantiate<TResult>() =>
        (Find<Func<TResult>>() ?? throw Missing<TResult>("without parameters"))();

    public static TResult Instantiate<T1, TResult>(T1 arg) =>
        (Find<Func<T1, TResult>>() ?? throw Missing<TResult>($"with parameter ({NameOf<T1>()})"))(arg);

    public static TResult Instantiate<T1, T2, TResult>(T1 arg1, T2 arg2) =>
        (Find<Func<T1, T2, TResult>>()
            ?? throw Missing<TResult>($"with parameters ({NameOf<T1>()}, {NameOf<T2>()})"))(arg1, arg2);

    public static TResult Instantiate<T1, T2, T3, TResult>(T1 arg1, T2 arg2, T3 arg3) =>
        (Find<Func<T1, T2, T3, TResult>>()
            ?? throw Missing<TResult>($"with parameters ({NameOf<T1>()}, {NameOf<T2>()}, {NameOf<T3>()})"))(arg1, arg2, arg3);

    /// <summary>Must be called when all entries were added. The mapper can't be read before.</summary>
    [InjectingFinished]
    public static void MarkAsInitialized() => Instance.initialized = true;

    public static InjectionMapper CreateDeepCopy()
    {
        var source = Instance;
        return new InjectionMapper(new(source.allSubstitutionTypes), new(source.allInstantiators))
        {
            initialized = source.initialized,
        };
    }

    private static void Register<TFunction>(TFunction? instantiator)
        where TFunction : Delegate
    {
        if (instantiator == null)
            throw new ArgumentNullException(nameof(instantiator), "Must not be null");
        Instance.allInstantiators[typeof(TFunction)] = instantiator;
    }

    private static TFunction? Find<TFunction>()
        where TFunction : Delegate =>
        Initialized().allInstantiators.GetValueOrDefault(typeof(TFunction)) as TFunction;

    private static InjectionMapper Initialized()
    {
        var mapper = Instance;
        if (!mapper.initialized)
            mapper.InitializeIfNeeded();
        return mapper;
    }

    private static InvalidOperationException Missing<TResult>(string parameters) =>
        new($"Instantiator for type {NameOf<TResult>()} {parameters} doesn't exist.");

    private static string NameOf<T>() => (typeof(T).FullName ?? typeof(T).Name).Replace('+', '.');

    private void InitializeIfNeeded()
    {
        if (AppInitializer.InitializationOfNonMainThreadStuffInProgress)
        {
            initialized = true;
            throw new InvalidOperationException(
                "InjectionMapper is used before it is initialized! Make sure that you don't read anything from "
                + "InjectionMapper in any ExecuteOnAppInitialization method with smaller order than of "
                + $"InjectingFinishedAttribute ({InjectingFinishedAttribute.OrderValue}).");
        }
        AppInitializer.InitializeNonMainThreadStuff();
        initialized = true;
    }
}
