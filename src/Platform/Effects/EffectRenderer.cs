namespace Gloamcraft.Platform;

/// <summary>Draws effects whose mesh is created again for each camera.</summary>
public abstract class EffectRenderer : Renderer
{
    private static readonly int MainTexture = ShaderProperty.Id("_MainTex");

    /// <summary>Replaces the texture of the material, so that many effects can share a few materials.</summary>
    [Authored] private Texture? picture;

    private EffectGroup? group;

    public Texture? Picture => picture.OrNull();

    private protected Mesh Drawn { get; } = new() { Dynamic = true };

    private protected Color GroupColor => EffectGroup.ColorOf(group);

    internal override Matrix4x4 ObjectToWorld => Matrix4x4.Identity;

    protected internal override void EngineAwake()
    {
        group = EffectGroup.Around(Transform);
        if (picture.Alive())
            (Properties ??= new PropertyBlock()).SetTexture(MainTexture, picture);
    }

    protected internal override void EngineDestroy()
    {
        base.EngineDestroy();
        DestroyNow(Drawn);
    }
}
