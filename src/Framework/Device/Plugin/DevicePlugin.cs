using System.Linq;
using System.Reflection;

namespace Gloamcraft.Framework;

/// <summary>Registers a class under the name that the phone's plug-in has for it.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class PluginClassAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>
/// Replaces the phone's plug-in on desktops. Its classes use <see cref="Services"/>. Their public methods and fields are found by
/// name, in any letter case.
/// </summary>
public static class DevicePlugin
{
    private const BindingFlags Members =
        BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance | BindingFlags.IgnoreCase;

    private static readonly Dictionary<string, Type> Classes = typeof(DevicePlugin).Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(PluginClassAttribute), false))
        .ToDictionary(type => type.GetCustomAttribute<PluginClassAttribute>()!.Name);

    public static bool IsInstalled { get; set; } = true;

    internal static Type? FindClass(string name) => Classes.GetValueOrDefault(name);

    internal static FieldInfo FindField(Type type, string name) =>
        type.GetField(name, Members) ?? throw new MissingFieldException(type.Name, name);

    /// <summary>Calls a method by name. Optional parameters may be omitted.</summary>
    internal static object? Call(Type type, object? target, string name, object?[] arguments)
    {
        var method = type.GetMethod(name, Members) ?? throw new MissingMethodException(type.Name, name);
        object?[] all = [.. arguments, .. method.GetParameters().Skip(arguments.Length).Select(_ => Type.Missing)];
        return method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, all, null);
    }

    /// <summary>Answers are delivered in a later frame, in the order of the calls.</summary>
    internal static void Answer(string receiver, string method, string text = "") =>
        MainThreadInvoker.InvokeOnNextUpdate(() => Host.Send(receiver, method, text));

    internal static void CallBack(string callbackId, string parameter) =>
        Answer(NEngineProxy.SceneObjectName, nameof(NEngineProxy.ExecuteByNativeCode), $"{callbackId}${parameter}");
}
