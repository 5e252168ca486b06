namespace Gloamcraft.Client;

/// <summary>
/// An element of the title screen. In its coordinates the screen has a height of 1 and its centre at 0. The mesh is created
/// again when the size of the screen changes.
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

    /// <summary>
    /// Mipmaps are disabled, because the pictures are shown at about their original size and creating mipmaps takes time.
    /// </summary>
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

    /// <summary>Creates the mesh for the current size of the screen.</summary>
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
            width = Screen.Width;
            height = Screen.Height;
            Fill();
        }
        if (sway.Alive())
            Transform.LocalPosition = home - (Vector3)(sway!.Value * nearness);
    }

    protected override void EngineDestroy() => DestroyNow(drawn?.SharedMesh);
}
