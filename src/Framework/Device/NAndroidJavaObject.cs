namespace Gloamcraft.Framework;

/// <summary>An object of the device's plug-in.</summary>
public class NAndroidJavaObject(object? entity, string className) : NAndroidJavaClass(entity, className)
{
    private static readonly NLogger Logger = new(typeof(NAndroidJavaObject).FullName!);

    private object Target => Entity ?? throw new InvalidOperationException($"There is no object of the class {JavaClassName}.");

    public static NAndroidJavaObject GetSingletonInstanceSafe(string className, string getter) =>
        new(new NAndroidJavaClass(className).CallStaticSafe<object>(getter), className);

    /// <summary>Returns the activity that hosts the game. Most methods of the plug-in take it as their first argument.</summary>
    public static NAndroidJavaObject GetEngineActivitySafe() =>
        new(
            new NAndroidJavaClass(EnginePlayer.Name).GetStaticSafe<object>(nameof(EnginePlayer.CurrentActivity)),
            EnginePlayer.Name);

    public void Call(string method, params object?[] arguments) => Call<object>(method, arguments);

    public T? Call<T>(string method, params object?[] arguments) =>
        Reach<T>(() => DevicePlugin.Call(Target.GetType(), Target, method, Array.ConvertAll(arguments, Unwrap)));

    public T? Get<T>(string field) => Reach<T>(() => DevicePlugin.FindField(Target.GetType(), field).GetValue(Target));

    public void Set(string field, object? value) =>
        Reach(() => DevicePlugin.FindField(Target.GetType(), field).SetValue(Target, Unwrap(value)));

    public void CallSafe(string method, params object?[] arguments) => CallSafe<object>(method, arguments);

    public T? CallSafe<T>(string method, params object?[] arguments) =>
        Safely(Logger, "calling non-static method/property", method, () => Call<T>(method, arguments));

    public T? GetSafe<T>(string field) => Safely(Logger, "getting value of non-static field", field, () => Get<T>(field));

    public void SetSafe(string field, object? value) =>
        Safely(Logger, "setting value of non-static field", field, () => Set(field, value));
}
