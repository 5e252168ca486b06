namespace Gloamcraft.Base;

/// <summary>
/// Marks a member whose name, arguments and result are final while its body still answers with a default.
/// A search for this mark shows what is open.
/// </summary>
[AttributeUsage(AttributeTargets.All, Inherited = false)]
public sealed class ShellAttribute : Attribute;
