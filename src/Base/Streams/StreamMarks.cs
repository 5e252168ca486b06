namespace Gloamcraft.Base;

/// <summary>
/// Battle objects. A class with this mark, and every class derived from it, has a stream form: the generator writes
/// WriteToStream, ReadFromStream and ClassId into the partial class. In this family a field (or property) is written
/// only when it is marked <see cref="StreamedAttribute"/>. Class ids and dump names stand in Battle/Streams/BattleObjects.ids.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ShouldBeSerializedAttribute : Attribute;

/// <summary>
/// Game-mechanics records and the objects inside them. As <see cref="ShouldBeSerializedAttribute"/>, but every public
/// field whose type has a stream form is written unless it is marked <see cref="NotStreamedAttribute"/>; other fields and
/// properties only when marked <see cref="StreamedAttribute"/>. Class ids and dump names stand in Battle/Streams/Records.ids.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ShouldBeSerializedForBattleValidatorAttribute : Attribute;

/// <summary>
/// This field or property is part of its class's stream form, under its own name or the given key. Fields are written in
/// the order of their declaration; <see cref="Order"/> (default 0) moves one before or behind the others, and is needed
/// where a partial class declares written fields in more than one file.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class StreamedAttribute(string? key = null) : Attribute
{
    public string? Key { get; } = key;
    public int Order { get; set; }
}

/// <summary>This field of a record is left out of its stream form.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotStreamedAttribute : Attribute;

/// <summary>The qualified name under which a class appears in a dump. The generator writes it.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class StreamNameAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
