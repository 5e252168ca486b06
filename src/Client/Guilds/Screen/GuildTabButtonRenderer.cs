namespace Gloamcraft.Client;

/// <summary>The button of a page, with the page's name beside its picture.</summary>
public sealed class GuildTabButtonRenderer : TabButtonRendererZl
{
    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is UITab tab)
            MainLabelAsLocalizedLabel!.KeyTemplate = tab.TitleLocalizationKey;
    }
}
