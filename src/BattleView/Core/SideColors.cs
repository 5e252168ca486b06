namespace Gloamcraft.BattleView;

/// <summary>
/// The colours of the two sides: blue for the left and red for the right. They apply to all mesh parts marked as "side".
/// </summary>
public static class SideColors
{
    public static readonly Color Left = Color.Parse("#4c9cf0");
    public static readonly Color Right = Color.Parse("#f0503a");

    private static readonly int Property = ShaderProperty.Id("_SideColor");

    public static Color Of(bool left) => left ? Left : Right;

    public static void Paint(Renderer renderer, bool left) => renderer.Overrides().SetColor(Property, Of(left));

    /// <summary>
    /// The property values that override the material of this renderer. All code that changes the renderer's look shares this
    /// object.
    /// </summary>
    public static PropertyBlock Overrides(this Renderer renderer) => renderer.Properties ??= new PropertyBlock();
}
