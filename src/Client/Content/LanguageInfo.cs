namespace Gloamcraft.Client;

/// <summary>A language that the program knows.</summary>
[Shell]
public sealed partial class LanguageInfo(int id, string code)
{
    public int Id { get; } = id;

    /// <summary>Language and country joined by an underscore.</summary>
    public string Code { get; } = code;
}
