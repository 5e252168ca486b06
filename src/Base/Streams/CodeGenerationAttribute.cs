namespace Gloamcraft.Base;

/// <summary>Tells the stream generator what to write for a class. Nothing reads it at run time.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class CodeGenerationAttribute(string buildTarget, bool serialization, bool deserialization, bool classId) : Attribute
{
    public readonly string SpecifiedBuildTarget = buildTarget;
    public readonly bool GenerateSerialization = serialization;
    public readonly bool GenerateDeserialization = deserialization;
    public readonly bool GenerateClassId = classId;
    public readonly bool GenerateFieldNames = false;
}
