using System.Collections;

namespace Gloamcraft.Client;

/// <summary>A section of the shop with a heading and a list of the offers of one model.</summary>
public abstract class ShopContentHolder : NGroup, Refreshable
{
    [Authored(Required = true)] protected NBaseList itemList;

    /// <summary>The aspect ratio of a cell (width / height).</summary>
    [Authored] private float rendererAR = 1f;

    /// <summary>If true, the cells of a row share the width of the list.</summary>
    [Authored] private bool ResizeWithAspectRation = true;

    private bool isSubscribed;

    public bool HasItems => itemList.DataProvider is { Count: > 0 };

    public virtual void Refresh() => itemList.Refresh();

    /// <summary>Shows the current offers of the model and adjusts the height of the section.</summary>
    public void Init()
    {
        if (ResizeWithAspectRation && itemList.Layout is NGridLayout grid)
        {
            grid.CellWidth = (itemList.Width - grid.HorizontalGap * (grid.CellsPerWidth - 1)) / grid.CellsPerWidth;
            grid.CellHeight = grid.CellWidth / rendererAR;
        }
        itemList.DataProvider = GetContentData();
        AutofitUtil.FitToGridLayout(itemList);
        itemList.Parent!.Height = itemList.Height;
        AutofitUtil.FitToVerticalLayout(this);
        if (!isSubscribed)
            SubscribeToModels();
        isSubscribed = true;
        OnInit();
    }

    protected abstract IList GetContentData();

    protected virtual void SubscribeToModels() => SafeSubscribe(WalletModel.Instance, WalletModel.ModelUpdated, Refresh);

    protected virtual void OnInit()
    {
    }
}
