namespace Gloamcraft.Framework;

/// <summary>
/// A class of the device's plug-in, which is accessed by name. Without a plug-in all calls do nothing and return the default
/// value. The methods with Safe in their names report a failure as a fatal error and also return the default value.
/// </summary>
public class NAndroidJavaClass
{
    protected const string UnknownName = "Unknown";

    private static readonly NLogger Logger = new(typeof(NAndroidJavaClass).FullName!);

    public NAndroidJavaClass(string className) : this(IsAndroidBuild ? DevicePlugin.FindClass(className) : null, className)
    {
    }

    /// <param name="entity">The plug-in's type, or the object when the subclass wraps one.</param>
    protected NAndroidJavaClass(object? entity, string className)
    {
        Entity = entity;
        JavaClassName = className;
    }

    public static bool IsAndroidBuild => DevicePlugin.IsInstalled;

    public string JavaClassName { get; }

    protected object? Entity { get; }

    private Type Class =>
        Entity as Type ?? Entity?.GetType() ?? throw new MissingMemberException($"There is no class {JavaClassName}.");

    public void CallStatic(string method, params object?[] arguments) => CallStatic<object>(method, arguments);

    public T? CallStatic<T>(string method, params object?[] arguments) =>
        Reach<T>(() => DevicePlugin.Call(Class, null, method, Array.ConvertAll(arguments, Unwrap)));

    public T? GetStatic<T>(string field) => Reach<T>(() => DevicePlugin.FindField(Class, field).GetValue(null));

    public void SetStatic(string field, object? value) =>
        Reach(() => DevicePlugin.FindField(Class, field).SetValue(null, Unwrap(value)));

    public void CallStaticSafe(string method, params object?[] arguments) => CallStaticSafe<object>(method, arguments);

    public T? CallStaticSafe<T>(string method, params object?[] arguments) =>
        Safely(Logger, "calling static method/property", method, () => CallStatic<T>(method, arguments));

    public T? GetStaticSafe<T>(string field) => Safely(Logger, "getting value of static field", field, () => GetStatic<T>(field));

    public void SetStaticSafe(string field, object? value) =>
        Safely(Logger, "setting value of static field", field, () => SetStatic(field, value));

    protected static object? Unwrap(object? argument) => argument is NAndroidJavaClass wrapper ? wrapper.Entity : argument;

    /// <summary>
    /// Runs an operation of the plug-in. If the result type is a wrapper, the result is wrapped even when it is null.
    /// </summary>
    protected static T? Reach<T>(Func<object?> operation)
    {
        if (!IsAndroidBuild)
            return default;
        var result = operation();
        return (T?)(typeof(T) == typeof(NAndroidJavaObject) ? new NAndroidJavaObject(result, UnknownName)
            : typeof(T) == typeof(NAndroidJavaClass) ? new NAndroidJavaClass(result as Type, UnknownName)
            : result);
    }

    protected static void Reach(Action operation)
    {
        if (IsAndroidBuild)
            operation();
    }

    protected T? Safely<T>(NLogger logger, string doing, string member, Func<T?> operation)
    {
        T? result = default;
        Safely(logger, doing, member, () => { result = operation(); });
        return result;
    }

    protected void Safely(NLogger logger, string doing, string member, Action operation)
    {
        try
        {
            operation();
        }
        catch (Exception error)
        {
            logger.FatalError($"Error while {doing} {member} of class {JavaClassName}:", error);
        }
    }
}
