namespace Gloamcraft.Framework;

/// <summary>
/// Sits beside a renderer that draws with one of the shaders under "PBR/", and exchanges the shader for the variant that the
/// material's keywords and the forced ones ask for.
/// </summary>
public sealed class PBRMaterial : SceneBehaviourProxy, IVfxPoolObject
{
    private Material? cachedMaterial;
    private Renderer? cachedRenderer;

    /// <summary>The variant in use, with the forced keywords.</summary>
    public ulong ShaderID { get; private set; }

    /// <summary>The variant that the material was authored with.</summary>
    public ulong InitialShaderID { get; private set; }

    public string BaseShaderName { get; private set; } = "";

    public SourceShader? SourceShader { get; private set; }

    public Renderer? CachedRenderer => cachedRenderer.OrNull() ?? (cachedRenderer = GetComponent<Renderer>());

    public Material? Material
    {
        get
        {
            if (cachedMaterial.Alive())
                return cachedMaterial;
            cachedMaterial = CachedRenderer?.SharedMaterial;
            if (!cachedMaterial.Alive())
                EngineLog.Warning("No renderer or material set with the PBRMaterial script.", SceneObject);
            return cachedMaterial;
        }
        set
        {
            if (value == cachedMaterial || CachedRenderer is not { } renderer)
                return;
            renderer.SharedMaterial = cachedMaterial = value;
            RegenerateCachedValues();
            UpdateShader();
        }
    }

    public void RegenerateCachedValues()
    {
        ShaderVariantManager.GetNameAndVariant(Material!.Shader.Name, out var name, out var variant);
        BaseShaderName = name;
        ShaderID = InitialShaderID = variant;
        SourceShader = ShaderVariantManager.Instance.GetShaderCollection(name)?.SourceShader;
    }

    public void UpdateShader() => SwitchShaderVariant(ShaderID);

    /// <summary>A variant that there is not leaves the material as it is.</summary>
    public void SwitchShaderVariant(ulong newShaderId)
    {
        if (ShaderVariantManager.Instance.RequestShader(BaseShaderName, ref newShaderId) is not { } shader)
            return;
        ShaderID = newShaderId;
        Material?.SwitchShader(shader);
    }

    public void SetFeature(string feature, bool value)
    {
        if (SourceShader?.AllFeatures.IndexOf(feature) is { } index and >= 0)
            SwitchShaderVariant(ShaderID.SetBit(index, value));
    }

    /// <summary>The keyword's group is as it was authored; everything else stays.</summary>
    public void RestoreFeature(string keyword)
    {
        if (SourceShader?.GetMulticompileByName(keyword) is { } group)
            SwitchShaderVariant((InitialShaderID & ~group.DisableAllMask) | (ShaderID & group.DisableAllMask));
    }

    /// <summary>The pool of views hands the object out again.</summary>
    public void OnFetch()
    {
        if (!Material.Alive())
        {
            Destroy(this);
            return;
        }

        RegenerateCachedValues();
        UpdateShader();
    }

    void IVfxPoolObject.OnRelease()
    {
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        if (!Material.Alive() || CachedRenderer == null)
        {
            EngineLog.Warning(SceneObject.Name + " has an invalid material or renderer.", SceneObject);
            return;
        }

        if (!Material.Shader.IsPbrShader())
        {
            Destroy(this);
            return;
        }

        RegenerateCachedValues();
        UpdateShader();
        PBRMaterialManager.Instance.Add(this);
    }

    protected override void EngineDestroy()
    {
        PBRMaterialManager.Instance.Remove(this);
        base.EngineDestroy();
    }
}
