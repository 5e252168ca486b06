namespace Gloamcraft.Base;

/// <summary>The name of the field to which a property belongs.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class MyFieldAttribute(string fieldName) : Attribute
{
    public string FieldName { get; set; } = fieldName;
}

/// <summary>A previous name of a field, which existing data may still use.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class FormerlySerializedAsAttribute(string oldName) : Attribute
{
    public string OldName { get; } = oldName;
}
