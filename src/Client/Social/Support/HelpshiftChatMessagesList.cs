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
            rendererSizes.TryGetValue(text, out float height) ? height : rendererSizes[text] = DummyRenderer.Measure(text).y,
        _ => DesiredRendererSize.y,
    };

    private HelpshiftChatRenderer CreateDummyRenderer()
    {
        var dummy = InstantiateChild<HelpshiftChatRenderer>(RendererTemplate!)!;
        dummy.VisibleEnabledAndIncludeInLayout = false;
        return dummy;
    }
}
