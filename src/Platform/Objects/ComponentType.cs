using System.Reflection;

namespace Gloamcraft.Platform;

[Flags]
internal enum FrameCallbacks
{
    None = 0,
    Update = 1,
    LateUpdate = 2,
    GuiEvent = 4,
    Focus = 8,
    Pause = 16,
    Quit = 32,
}

/// <summary>
/// Information about a component class. It contains the overridden callbacks, so that the others aren't called.
/// </summary>
internal sealed class ComponentType
{
    private static readonly Dictionary<Type, ComponentType> Known = [];

    private ComponentType(Type type)
    {
        Order = type.GetCustomAttribute<UpdateOrderAttribute>()?.Order ?? 0;
        Callbacks = Mark(type, nameof(Component.EngineUpdate), FrameCallbacks.Update)
            | Mark(type, nameof(Component.EngineLateUpdate), FrameCallbacks.LateUpdate)
            | Mark(type, nameof(Component.EngineGuiEvent), FrameCallbacks.GuiEvent, typeof(GuiEvent))
            | Mark(type, nameof(Component.EngineFocus), FrameCallbacks.Focus, typeof(bool))
            | Mark(type, nameof(Component.EnginePause), FrameCallbacks.Pause, typeof(bool))
            | Mark(type, nameof(Component.EngineQuit), FrameCallbacks.Quit);
    }

    public int Order { get; }
    public FrameCallbacks Callbacks { get; }

    public static ComponentType Of(Type type)
    {
        if (!Known.TryGetValue(type, out var known))
            Known[type] = known = new ComponentType(type);
        return known;
    }

    private static FrameCallbacks Mark(Type type, string method, FrameCallbacks callback, params Type[] arguments)
    {
        const BindingFlags anyInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var found = type.GetMethod(method, anyInstance, null, arguments, null);
        return found != null && found.DeclaringType != typeof(Component) ? callback : FrameCallbacks.None;
    }
}
