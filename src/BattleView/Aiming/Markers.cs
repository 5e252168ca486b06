using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// The markers that are shown while a card is aimed. Their shaders define their size. The colour is that of the player's
/// side, or green for helpful spells.
/// </summary>
public static class Markers
{
    private static readonly Color Own = Color.Parse("#50B0FF"), Help = Color.Parse("#50F078");
    private static readonly int AimColor = ShaderProperty.Id("_AimColor"), CircleRadius = ShaderProperty.Id("_CircleRadius");
    private static readonly int AngleCos = ShaderProperty.Id("_AngleCos");

    public static void Tint(Renderer renderer, Spell spell) => renderer.Overrides().SetColor(AimColor, ColorOf(spell));

    public static Color ColorOf(Spell spell) =>
        spell.Settings!.Targets is var targets && targets != 0 && (targets & SettingsTargets.Enemy) == 0 ? Help : Own;

    public static void SetRadius(Renderer? renderer, float radius) => renderer?.Overrides().SetFloat(CircleRadius, radius);

    public static void SetSize(Renderer? renderer, float length, float width) =>
        renderer?.Overrides().SetVector(ShaderParams.Scale, new Vector4(length, width, 0, 0));

    public static void SetSpread(Renderer? renderer, ConeSpellSettings cone) =>
        renderer?.Overrides().SetFloat(AngleCos, MathF.Cos((float)cone.SpreadAngleInRadians));

    /// <summary>The shader stretches the mesh, so its bounds cannot be used for culling.</summary>
    public static void NeverCull(Renderer? renderer) =>
        (renderer as MeshRenderer)?.SharedMesh?.Bounds = new Bounds(Vector3.Zero, Vector3.One * 100);

    /// <summary>
    /// Moves the transform to the centre of the rectangle and turns its x axis along the rectangle's direction.
    /// </summary>
    public static void PlaceOn(this Transform transform, in Rectangle2D rectangle)
    {
        transform.Right = rectangle.Direction.ToWorldPosition(0);
        transform.Position = rectangle.Center.ToWorldPosition(0);
    }
}
