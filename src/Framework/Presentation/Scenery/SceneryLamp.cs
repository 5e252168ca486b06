namespace Gloamcraft.Framework;

/// <summary>
/// A lantern or fire that lights the scenery around it. If the object has a renderer, it shows the light's halo.
/// </summary>
public sealed class SceneryLamp : SceneBehaviourProxy
{
    [Authored] private Color color = Color.White;
    [Authored] private float strength = 1;
    [Authored] private float reach = 3;

    /// <summary>The fraction of the light that flickers.</summary>
    [Authored] private float flicker;

    private readonly PropertyBlock halo = new();

    /// <summary>Returns the current light: the position with the reciprocal of the range, and the colour.</summary>
    internal (Vector4 Place, Vector4 Color) Shine()
    {
        var place = Transform.Position;
        var time = Clock.GameTime + place.x * 3.1f + place.z;
        var now = 1 + flicker * (MathF.Sin(time * 7.3f) + MathF.Sin(time * 12.7f) + MathF.Sin(time * 2.9f)) / 3;
        halo.SetColor(ShaderParams.Color, color.WithAlpha(color.a * now));
        return (new Vector4(place.x, place.y, place.z, 1 / reach), color * (strength * now));
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        GetComponent<Renderer>()?.Properties = halo;
    }
}
