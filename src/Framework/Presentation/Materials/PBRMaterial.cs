namespace Gloamcraft.Framework;

/// <summary>
/// Selects the shader variant for the renderer on the same object. It is used with shaders whose name begins with "PBR/". The
/// variant depends on the keywords of the material and on the global ones.
/// </summary>
public sealed class PBRMaterial : SceneBehaviourProxy, IVfxPoolObject
{
    private Material? cachedMaterial;
    private Renderer? cachedRenderer;

    /// <summary>The id of the current variant, including the global keywords.</summary>
    public ulong ShaderID { get; private set; }

    /// <summary>The id of the variant that was set in the content files.</summary>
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

    /// <summary>If the variant doesn't exist, the material stays as it is.</summary>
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

    /// <summary>Resets the group of the keyword to its original state, and keeps all other keywords.</summary>
    public void RestoreFeature(string keyword)
    {
        if (SourceShader?.GetMulticompileByName(keyword) is { } group)
            SwitchShaderVariant((InitialShaderID & ~group.DisableAllMask) | (ShaderID & group.DisableAllMask));
    }

    /// <summary>Called when the object is taken from the pool.</summary>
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
