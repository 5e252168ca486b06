namespace Gloamcraft.Client;

/// <summary>While there are no contributors, the row of the chest also uses their space.</summary>
public sealed class GuildEventScrollableList : NScrollableList
{
    public override float GetPrimaryRendererSize(object? item) => Dimension.ScaledPixelsToReal(item switch
    {
        GuildEventRendererData { IsHeader: true, Contributors: 0 } => 690,
        GuildEventRendererData { IsHeader: true } => 390,
        _ => 95,
    });
}
