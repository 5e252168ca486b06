namespace Gloamcraft.Framework;

/// <summary>What the link asks for that opened the program.</summary>
public partial class DeepLinkManager : GenericSceneSingleton<DeepLinkManager>
{
    /// <summary>The path of the link, once.</summary>
    [Shell] public string? GetAndClearPath() => null;

    /// <summary>Forgets the campaign that the link belonged to.</summary>
    [Shell]
    public void CleanUtmValues()
    {
    }
}
