namespace Gloamcraft.Client;

/// <summary>The chest's row takes the room of the contributors while there are none.</summary>
public sealed class GuildEventScrollableList : NScrollableList
{
    public override float GetPrimaryRendererSize(object? item) => Dimension.ScaledPixelsToReal(item switch
    {
        GuildEventRendererData { IsHeader: true, Contributors: 0 } => 690,
        GuildEventRendererData { IsHeader: true } => 390,
        _ => 95,
    });
}
