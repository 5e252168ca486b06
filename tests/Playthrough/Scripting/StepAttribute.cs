namespace Gloamcraft.Playthrough;

/// <summary>Makes a method of <see cref="Play"/> a step of scripts. The first word of the usage is its name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StepAttribute(string usage, string summary) : Attribute
{
    public string Usage => usage;
    public string Summary => summary;
}
