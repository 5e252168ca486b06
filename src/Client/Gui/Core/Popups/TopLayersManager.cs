namespace Gloamcraft.Client;

/// <summary>Makes and keeps the group for a fixed panel depth above scenes and popups.</summary>
public class TopLayersManager : GenericSingleton<TopLayersManager>
{
    private readonly Dictionary<int, NGroup> layers = [];
    private NRoot? holder;

    protected TopLayersManager()
    {
    }

    public virtual bool DontDestroyHolderOnSceneChange => true;

    /// <summary>The root of all layer groups.</summary>
    [Shell]
    public NRoot Holder =>
        holder.Alive() ? holder : holder = NRootCreator.CreateNRoot(GuiSettings.Instance.GuiLayer, "TopLayers");

    public IEnumerable<NGroup> AllLayers => layers.Values;

    [Shell] public NGroup GetLayerHolder(int panelDepth) => Holder;

    /// <summary>In pixels from the top left, y downwards.</summary>
    public Vector3 ConvertWorldToScreenCoordinates(Vector3 worldPosition)
    {
        var local = Holder.Transform.InverseTransformPoint(worldPosition);
        return local.SetY(-local.y);
    }
}
