using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// The lighting of the scenery apart from the sun: the light of the sky, the haze in the distance, and the lamps below this
/// object.
/// </summary>
public sealed class SceneryLight : SceneBehaviourProxy
{
    /// <summary>The maximum number of lamps in the scenery's shader.</summary>
    public const int MaxLamps = 12;

    private static readonly int PlacesId = ShaderProperty.Id("_LampPlaces"), ColorsId = ShaderProperty.Id("_LampColors");

    /// <summary>The light on surfaces that face upwards, and on those that face downwards.</summary>
    [Authored] private Color sky = Color.Grey, bounce = Color.Grey;

    /// <summary>The alpha is the maximum density.</summary>
    [Authored] private Color haze;

    /// <summary>An ellipse in this rectangle of x and z coordinates has no haze.</summary>
    [Authored] private Rect clearing = new(-10, -5, 20, 10);

    private readonly Vector4[] places = new Vector4[MaxLamps], colors = new Vector4[MaxLamps];
    private readonly List<SceneryLamp> lamps = [];

    protected override void EngineStart()
    {
        base.EngineStart();
        lamps.AddRange(SceneObject.GetComponentsInChildren<SceneryLamp>());
        if (lamps.Count > MaxLamps)
            EngineLog.Error($"{Name} has {lamps.Count} lamps, and only {MaxLamps} can shine.", this);
        Shader.SetGlobalColor("_Sky", sky);
        Shader.SetGlobalColor("_Bounce", bounce);
        Shader.SetGlobalColor("_Haze", haze);
        // Includes disabled cameras, because a scene that is loaded in advance enables its camera only when everything is ready.
        var cameras = SceneObject.Scene?.Roots.SelectMany(static root => root.GetComponentsInChildren<Camera>());
        cameras?.FirstOrDefault(static camera => camera.IsMain)?.BackgroundColor = haze.WithAlpha(1);
        var middle = clearing.Center;
        Shader.SetGlobalVector("_Clearing", new Vector4(middle.x, middle.y, 2 / clearing.width, 2 / clearing.height));
    }

    protected override void EngineLateUpdate()
    {
        for (var i = 0; i < Math.Min(lamps.Count, MaxLamps); i++)
            (places[i], colors[i]) = lamps[i].Shine();
        Shader.SetGlobalVectors(PlacesId, places);
        Shader.SetGlobalVectors(ColorsId, colors);
    }
}
