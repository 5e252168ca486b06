namespace Gloamcraft.Server;

/// <summary>
/// The name of a record or feature in the database. Never change it: existing data would not be found any more. The class itself
/// can be renamed at any time.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
internal sealed class StoredAsAttribute(string name) : Attribute
{
    public string Name => name;
}
