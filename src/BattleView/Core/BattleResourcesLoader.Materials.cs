using System.Globalization;
using System.Linq;

namespace Gloamcraft.BattleView;

public sealed partial class BattleResourcesLoader
{
    private const string NoLights = "PBR_LIGHTS_USE_0";
    private const string LightsOff = "PBR_POINT_LIGHT_CALCULATION_OFF";

    private readonly HashSet<(Material Material, Texture? Picture)> materialsToLoad = [];
    private readonly HashSet<Shader> loadedShaderVariants = [];
    private readonly List<Material> tempMaterials = new(128);
    private Mesh? shape;

    /// <param name="picture">The texture that replaces the one of the material, or null.</param>
    public void LoadMaterial(Material? material, Texture? picture = null)
    {
        if (material.Alive())
            materialsToLoad.Add((material, picture));
    }

    public void LoadShaders(Component? component) => LoadShaders(component.OrNull()?.SceneObject);

    public void LoadShaders(SceneObject? root)
    {
        foreach (var renderer in root.OrNull()?.GetComponentsInChildren<Renderer>(includeInactive: true) ?? [])
        {
            LoadMaterial(renderer.SharedMaterial, (renderer as EffectRenderer)?.Picture);
            if (renderer.SharedMaterial.Alive() && LightingManager.MaxLights >= 1
                && renderer.GetComponent<PBRMaterial>() is { } material)
            {
                LoadLightVariants(material);
            }
        }
    }

    protected override void EngineDestroy()
    {
        tempMaterials.ForEach(Destroy);
        Destroy(shape);
        base.EngineDestroy();
    }

    /// <summary>Loads the shader variants that the material uses when it is lit.</summary>
    private void LoadLightVariants(PBRMaterial material)
    {
        try
        {
            if (material.SourceShader == null)
                material.OnFetch();
            if (material.SourceShader?.GetMulticompileByName(NoLights) is not { } lights || IgnoresLights(material))
                return;
            foreach (var keyword in lights.Keywords.Where(keyword => keyword != NoLights))
                LoadVariant(material, lights.EnableMask(keyword) | (lights.DisableAllMask & material.ShaderID));
        }
        catch (Exception error)
        {
            NLog.FatalError(
                "Error preloading light variant for shader: " + material.ShaderID.ToString(CultureInfo.InvariantCulture), error);
        }
    }

    private static bool IgnoresLights(PBRMaterial material) =>
        material.SourceShader!.AllFeatures.IndexOf(LightsOff) is >= 0 and var bit && material.ShaderID.IsBitSet(bit);

    private void LoadVariant(PBRMaterial material, ulong id)
    {
        var shader = ShaderVariantManager.Instance.RequestShader(material.BaseShaderName, ref id);
        if (shader == null || id == material.ShaderID || !loadedShaderVariants.Add(shader))
            return;
        LoadTemporary(new Material(shader));
    }

    /// <summary>
    /// Loads shader variants that the user interface needs later, for example for a flashing health bar or a clipped card.
    /// </summary>
    private void LoadGuiVariants()
    {
        var clipped = UIDrawCall.ClippingShaderKeywords[(int)UIDrawCall.Clipping.AlphaClip];
        var materials = SceneObject.FindComponents<UIWidget>().Select(widget => widget.material.OrNull()).OfType<Material>();
        foreach (var material in materials.Distinct())
        {
            LoadTemporary(With(new Material(material), clipped));
            LoadTemporary(With(new Material(material), UIDrawCall.ColorOverShaderKeyword));
        }

        LoadTemporary(
            With(new Material(GUIShader.VorhaleUnified.EngineShader!), clipped),
            NResources.Load<Texture>("UITextures/SpellCards/card-locked"));

        static Material With(Material material, string keyword)
        {
            material.EnableKeyword(keyword);
            return material;
        }
    }

    private void LoadTemporary(Material material, Texture? picture = null)
    {
        tempMaterials.Add(material);
        LoadMaterial(material, picture);
    }

    private void ShowMaterials()
    {
        // Drivers compile shaders for the vertex attributes of a mesh, and a flashing bar uses a second set of texture
        // coordinates.
        quad.SharedMesh = shape = quad.Mesh!;
        shape.SetTexCoords(1, shape.TexCoords());
        foreach (var (material, picture) in materialsToLoad)
        {
            var values = Show(material);
            if (picture != null)
                values.SetTexture(ShaderParams.MainTex, picture);
            // Drivers compile a separate program for an opaque object that fades out.
            if (material.HasProperty(ShaderParams.Alpha))
                Show(material).SetFloat(ShaderParams.Alpha, 0.5f);
        }
    }

    private PropertyBlock Show(Material material)
    {
        var copy = Content.Clone(quad, quad.Transform.Parent);
        copy.SharedMaterial = material;
        return copy.Overrides();
    }
}
