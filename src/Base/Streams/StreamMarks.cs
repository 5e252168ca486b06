namespace Gloamcraft.Base;

/// <summary>
/// Marks battle objects. For this class and all derived classes, the generator writes the methods WriteToStream and
/// ReadFromStream and the property ClassId. In these classes, a field or property is only written if it is marked with
/// <see cref="StreamedAttribute"/>. The class ids and names are listed in Battle/Streams/BattleObjects.ids.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ShouldBeSerializedAttribute : Attribute;

/// <summary>
/// Marks records of the game mechanics and the objects in them. It works like <see cref="ShouldBeSerializedAttribute"/>, but all
/// public fields with a supported type are written unless they are marked with <see cref="NotStreamedAttribute"/>. Other fields
/// and properties are only written if they are marked with <see cref="StreamedAttribute"/>. The class ids and names are listed in
/// Battle/Streams/Records.ids.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ShouldBeSerializedForBattleValidatorAttribute : Attribute;

/// <summary>
/// Includes this field or property in the stream, under its own name or the given key. Fields are written in the order of their
/// declaration. <see cref="Order"/>, whose default is 0, changes the order. It is needed when a partial class declares written
/// fields in several files.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class StreamedAttribute(string? key = null) : Attribute
{
    public string? Key { get; } = key;
    public int Order { get; set; }
}

/// <summary>Excludes a field of a record from the stream.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotStreamedAttribute : Attribute;

/// <summary>The full name of a class in dumps. It is written by the generator.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class StreamNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
