namespace Gloamcraft.Client;

/// <summary>A page of the guild screen. It defines what the header shows while the page is selected.</summary>
public abstract class GuildBaseTab : UITab
{
    /// <summary>Visible until the guild has been fetched.</summary>
    [Authored] protected NGroup? spinnerGroup;

    /// <summary>Null for a page inside a popup.</summary>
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
