namespace Gloamcraft.Client;

public sealed class GuildInfoScrollableList : NScrollableList
{
    public override float GetPrimaryRendererSize(object? item) => new Dimension((item as GuildInfoCellData)?.Type switch
    {
        GuildInfoCellDataType.Header => 80,
        GuildInfoCellDataType.HeaderExpandSort => 125,
        _ => 95,
    });
}
