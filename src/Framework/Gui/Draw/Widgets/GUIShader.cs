/*
 * Pairs fixed shader names with a lookup in the engine, so that code can refer to a GUI shader by
 * a field instead of a string.
 */
namespace Gloamcraft.Framework;

/// <summary>The shaders that are used for drawing the GUI.</summary>
public sealed class GUIShader(string name)
{
    public static readonly GUIShader VorhalePremultipliedUnified = new("Vorhale/GUI/Premultiplied Unified");
    public static readonly GUIShader VorhaleUnified = new("Vorhale/GUI/Unified");
    public static readonly GUIShader VelkPremultipliedColored = new("Unlit/Premultiplied Colored");
    public static readonly GUIShader VelkTransparentColored = new("Unlit/Transparent Colored");
    public static readonly GUIShader VelkFontShader = new("Unlit/Dynamic Font");
    public static readonly GUIShader AtlasingShader = new("Vorhale/GUI/AtlasingShader");

    public string Name { get; } = name;

    /// <summary>
    /// Searches by name on each access, and is null if the engine finds no such shader.
    /// </summary>
    public Shader? EngineShader => Shader.Find(Name);
}
