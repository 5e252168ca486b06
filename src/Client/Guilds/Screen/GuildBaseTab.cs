namespace Gloamcraft.Client;

/// <summary>A page of the guilds' screen. It says what the screen's header shows while it is selected.</summary>
public abstract class GuildBaseTab : UITab
{
    /// <summary>For as long as the guild has not been fetched.</summary>
    [Authored] protected NGroup? spinnerGroup;

    /// <summary>None for a page of a popup.</summary>
    protected GuildsScreen? guildScreen;

    public override void Initialize()
    {
        base.Initialize();
        guildScreen = GetComponentInParents<GuildsScreen>(true);
    }

    public override void Selected()
    {
        base.Selected();
        InitializeGuildHeaderOnSelected();
    }

    protected virtual void InitializeGuildHeaderOnSelected() => guildScreen?.SetGuildHeaderActive(false, false, false, false);
}
