namespace Gloamcraft.Client;

/// <summary>A list of mails. The height of each row depends on its text.</summary>
public sealed class UserMessageList : NScrollableList
{
    private readonly Dictionary<string, float> rendererSizes = [];

    /// <summary>The scale for which the heights were measured.</summary>
    private float measuredScale;

    /// <summary>An invisible cell for measuring heights.</summary>
    private UserMessageRenderer DummyRenderer => field ??= CreateDummyRenderer();

    public override float GetPrimaryRendererSize(object? item)
    {
        if (item is not MailWrapper mail)
            return DesiredRendererSize.y;
        if (measuredScale != Dimension.ScaledPixelScale)
            rendererSizes.Clear();
        measuredScale = Dimension.ScaledPixelScale;
        if (rendererSizes.TryGetValue(mail.Message ?? "", out var height))
            return height;
        DummyRenderer.Data = mail;
        return rendererSizes[mail.Message ?? ""] = DummyRenderer.RendererHeight;
    }

    private UserMessageRenderer CreateDummyRenderer()
    {
        var dummy = (UserMessageRenderer)GuiUtil.InstantiateNComponent(this, RendererTemplate)!;
        dummy.VisibleEnabledAndIncludeInLayout = false;
        dummy.Width = ContentWidth;
        return dummy;
    }
}
