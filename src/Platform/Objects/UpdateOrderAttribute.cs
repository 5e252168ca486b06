namespace Gloamcraft.Platform;

/// <summary>
/// The order in which components are updated. The default is 0, and older components come first if the order is the same.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateOrderAttribute(int order) : Attribute
{
    /// <summary>The order of the component that forwards the frame's callbacks to other code.</summary>
    public const int Last = int.MaxValue;

    public int Order { get; } = order;
}
