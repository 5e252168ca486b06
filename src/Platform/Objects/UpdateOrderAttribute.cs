namespace Gloamcraft.Platform;

/// <summary>Components update by ascending order (default 0), then by age.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateOrderAttribute(int order) : Attribute
{
    /// <summary>The place of the one component that relays the frame to everybody else.</summary>
    public const int Last = int.MaxValue;

    public int Order { get; } = order;
}
