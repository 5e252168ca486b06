namespace Gloamcraft.BattleView;

/// <summary>Blue for the side on the left, red for the other: the colour of every body that a mesh marks as "side".</summary>
public static class SideColors
{
    public static readonly Color Left = Color.Parse("#4c9cf0");
    public static readonly Color Right = Color.Parse("#f0503a");

    private static readonly int Property = ShaderProperty.Id("_SideColor");

    public static Color Of(bool left) => left ? Left : Right;

    public static void Paint(Renderer renderer, bool left) => renderer.Overrides().SetColor(Property, Of(left));

    /// <summary>The values that this renderer lays over its material's. All who change its look share them.</summary>
    public static PropertyBlock Overrides(this Renderer renderer) => renderer.Properties ??= new PropertyBlock();
}
