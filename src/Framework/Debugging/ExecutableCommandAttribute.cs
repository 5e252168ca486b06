namespace Gloamcraft.Framework;

/// <summary>
/// Makes a static method a command of the <see cref="CommandHost"/>. The command's name is the prefix followed by the method's
/// name.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExecutableCommandAttribute(string prefix = "") : Attribute
{
    public string Prefix { get; } = prefix;

    /// <summary>Uses the name of the class and a dot as the prefix.</summary>
    public bool ClassPrefix { get; set; }
}
