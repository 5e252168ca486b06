namespace Gloamcraft.Playthrough;

/// <summary>
/// Makes a method of <see cref="Play"/> available as a step in scripts. The first word of the usage is the step's name.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StepAttribute(string usage, string summary) : Attribute
{
    public string Usage => usage;
    public string Summary => summary;
}
