namespace Gloamcraft.Client;

/// <summary>The bubbles of the support chat, each as high as its text.</summary>
public sealed class HelpshiftChatMessagesList : NScrollableList
{
    private readonly Dictionary<string, float> rendererSizes = [];

    /// <summary>A hidden cell that measures.</summary>
    private HelpshiftChatRenderer DummyRenderer => field ??= CreateDummyRenderer();

    public override float GetPrimaryRendererSize(object? item) => item switch
    {
        HelpshiftModel.HelpshiftChatData { IsRatingMessage: true } => DummyRenderer.RatingRendererHeight,
        HelpshiftModel.HelpshiftChatData { Message: var text } =>
            rendererSizes.TryGetValue(text, out var height) ? height : rendererSizes[text] = DummyRenderer.Measure(text).y,
        _ => DesiredRendererSize.y,
    };

    private HelpshiftChatRenderer CreateDummyRenderer()
    {
        // Beside the list: a new child of its own would start the layout that is asking for it.
        var dummy = Parent!.InstantiateChild<HelpshiftChatRenderer>(RendererTemplate!)!;
        dummy.VisibleEnabledAndIncludeInLayout = false;
        return dummy;
    }
}
