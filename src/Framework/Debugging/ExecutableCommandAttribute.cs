namespace Gloamcraft.Framework;

/// <summary>Makes a static method a command of the <see cref="CommandHost"/>, under its own name behind the prefix.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExecutableCommandAttribute(string prefix = "") : Attribute
{
    public string Prefix { get; } = prefix;

    /// <summary>The name of the class and a point are the prefix.</summary>
    public bool ClassPrefix { get; set; }
}
