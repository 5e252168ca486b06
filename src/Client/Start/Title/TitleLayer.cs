namespace Gloamcraft.Client;

/// <summary>
/// Something drawn on the title screen, whose height is 1 and whose middle is 0. It is made anew when the screen gets
/// another size.
/// </summary>
public abstract class TitleLayer : Component
{
    [Authored] private TitleSway? sway;
    [Authored] private float nearness;
    [Authored] private int order;

    private MeshRenderer? drawn;
    private Vector3 home;
    private int width, height;

    protected MeshRenderer Drawn => drawn!;
    protected Mesh Mesh => drawn!.SharedMesh!;

    protected abstract Material MakeMaterial();

    /// <summary>Pictures stand here in about their own size: smaller versions would only take time to make.</summary>
    protected static void Show(Texture? picture, Material on)
    {
        if (picture.Alive())
            picture.Mipmaps = false;
        on.MainTexture = picture;
    }

    protected static Material MaterialOf(Texture? picture)
    {
        var material = new Material(Shader.Find("Vorhale/GUI/Unified")!);
        Show(picture, material);
        return material;
    }

    /// <summary>Fills the mesh for the screen as it is now.</summary>
    protected abstract void Fill();

    protected override void EngineAwake()
    {
        home = Transform.LocalPosition;
        drawn = SceneObject.AddComponent<MeshRenderer>();
        drawn.SharedMesh = new Mesh { Dynamic = true };
        drawn.SharedMaterial = MakeMaterial();
        drawn.SortingOrder = order;
    }

    protected override void EngineUpdate()
    {
        if (width != Screen.Width || height != Screen.Height)
        {
            (width, height) = (Screen.Width, Screen.Height);
            Fill();
        }
        if (sway.Alive())
            Transform.LocalPosition = home - (Vector3)(sway!.Value * nearness);
    }

    protected override void EngineDestroy() => DestroyNow(drawn?.SharedMesh);
}
