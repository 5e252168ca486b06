using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Has a template for each kind of offer. All cells are created again whenever the list changes.</summary>
public class ShopOffersList : NBaseList
{
    [Authored] private NRenderer? StarterPackRenderer;
    [Authored] private NRenderer? ChestRenderer;
    [Authored] private NRenderer? ArenaOfferRenderer;

    /// <summary>Every item of the list must satisfy this.</summary>
    public bool CanShow(SpecialOfferWrapper offer) => GetRendererTemplate(offer) != null;

    public override NRenderer? GetRendererForIndex(int index) => index >= 0 && index < Renderers.Count ? Renderers[index] : null;

    protected override void OnDataProviderChanged()
    {
        base.OnDataProviderChanged();
        ReleaseAllRenderers();
        CreateRenderers();
        ForceResize();
        UpdateRenderers();
    }

    private void ReleaseAllRenderers()
    {
        foreach (var cell in Renderers)
        {
            DeactivateRenderer(cell);
            cell.SceneObject.Destroy();
        }
        Renderers.Clear();
    }

    private void CreateRenderers()
    {
        for (var i = 0; i < DataProvider?.Count; i++)
        {
            var cell = InstantiateRenderer(this, GetRendererTemplate((SpecialOfferWrapper)DataProvider[i]!))!;
            cell.Name = string.Format(CultureInfo.InvariantCulture, RendererSceneObjectNameTemplate, i);
            cell.Index = i;
            Renderers.Add(cell);
        }
    }

    private NRenderer? GetRendererTemplate(SpecialOfferWrapper offer) => offer.ClientConfig?.OfferType switch
    {
        OfferType.StarterPack => StarterPackRenderer,
        OfferType.ChestOffer => ChestRenderer,
        OfferType.ArenaOffer => ArenaOfferRenderer,
        _ => null,
    };
}
