namespace Gloamcraft.Client;

/// <summary>The messages of the support chat. The height of each depends on its text.</summary>
public sealed class HelpshiftChatMessagesList : NScrollableList
{
    private readonly Dictionary<string, float> rendererSizes = [];

    /// <summary>The scale for which the heights were measured.</summary>
    private float measuredScale;

    /// <summary>An invisible cell for measuring heights.</summary>
    private HelpshiftChatRenderer DummyRenderer => field ??= CreateDummyRenderer();

    public override float GetPrimaryRendererSize(object? item) => item switch
    {
        HelpshiftModel.HelpshiftChatData { IsRatingMessage: true } => DummyRenderer.RatingRendererHeight,
        HelpshiftModel.HelpshiftChatData { Message: var text } => HeightOf(text),
        _ => DesiredRendererSize.y,
    };

    private float HeightOf(string text)
    {
        if (measuredScale != Dimension.ScaledPixelScale)
            rendererSizes.Clear();
        measuredScale = Dimension.ScaledPixelScale;
        return rendererSizes.TryGetValue(text, out var height) ? height : rendererSizes[text] = DummyRenderer.Measure(text).y;
    }

    private HelpshiftChatRenderer CreateDummyRenderer()
    {
        // It is created next to the list. A new child of the list would start the layout that is currently requesting its size.
        var dummy = Parent!.InstantiateChild<HelpshiftChatRenderer>(RendererTemplate!)!;
        dummy.VisibleEnabledAndIncludeInLayout = false;
        return dummy;
    }
}
