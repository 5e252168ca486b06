using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Creates and stores a group for each fixed panel depth above scenes and popups.</summary>
public class TopLayersManager : GenericSingleton<TopLayersManager>
{
    private readonly Dictionary<int, NGroup> layers = [];
    private NRoot? holder;

    protected TopLayersManager()
    {
    }

    public virtual bool DontDestroyHolderOnSceneChange => true;

    /// <summary>The root of these groups.</summary>
    public NRoot Holder
    {
        get
        {
            if (!holder.Alive())
                CreateHolder();
            return holder!;
        }
    }

    public IEnumerable<NGroup> AllLayers => layers.Values;

    public NGroup GetLayerHolder(int panelDepth)
    {
        if (layers.TryGetValue(panelDepth, out var layer) && layer.Alive())
            return layer;
        layer = Holder.SceneObject.AddChild<NGroup>();
        layer.HasPanelAddon = true;
        layer.PanelAddon!.depth = panelDepth;
        layer.SceneObject.Name = $"{PanelDepths.Instance.MaximumPanelDepth - panelDepth:000}_{panelDepth}";
        // The order of the siblings determines which layer gets input first, so the topmost layer must be the first one.
        layer.SiblingIndex = layers.Count(known => known.Key > panelDepth && known.Value.Alive());
        Holder.ForceResize();
        return layers[panelDepth] = layer;
    }

    /// <summary>Returns a position in pixels, measured from the top left corner with y pointing down.</summary>
    public Vector3 ConvertWorldToScreenCoordinates(Vector3 worldPosition)
    {
        var local = Holder.Transform.InverseTransformPoint(worldPosition);
        return local.SetY(-local.y);
    }

    private void CreateHolder()
    {
        var settings = GuiSettings.Instance;
        holder = NRootCreator.CreateNRoot(settings.GuiLayer, "TopLayersHolderRoot");
        holder.SetLayout<NFillAllLayout>();
        if (settings.UseOrthographicCamera)
            holder.Z = -1f;
        holder.UpdateLocalScale();
        holder.ForceScreenChange();
        if (DontDestroyHolderOnSceneChange)
            holder.DontDestroyOnSceneChange = true;
        holder.PanelAddon!.depth = PanelDepths.Instance.MaximumPanelDepth;
    }
}
