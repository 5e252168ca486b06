namespace Gloamcraft.Base;

/// <summary>Names the field that a property stands for.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class MyFieldAttribute(string fieldName) : Attribute
{
    public string FieldName { get; set; } = fieldName;
}

/// <summary>An older name of a field, under which data may still know it.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class FormerlySerializedAsAttribute(string oldName) : Attribute
{
    public string OldName { get; } = oldName;
}
