namespace Gloamcraft.Client;

/// <summary>The contents of a row on the page of a guild's members.</summary>
public abstract class GuildInfoCell : NGroup
{
    protected static GuildsModel Guilds => GuildsModel.Instance;

    protected GuildInfoMemberTab Tab => field ??= this.FindComponentInParents<GuildInfoMemberTab>(false)!;

    public abstract void Populate(GuildInfoCellData row);
}
