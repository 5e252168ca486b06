namespace Gloamcraft.Framework;

/// <summary>A language that the program knows.</summary>
[Shell]
public sealed partial class LanguageInfo(int id, string code, string name = "English")
{
    public int Id { get; } = id;

    /// <summary>Language and country joined by an underscore.</summary>
    public string Code { get; } = code;
    public string Name { get; } = name;
}
