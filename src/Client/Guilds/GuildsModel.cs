namespace Gloamcraft.Client;

/// <summary>The player's guild.</summary>
[Shell]
public partial class GuildsModel : BaseWizardModel<GuildsModel>
{
    /// <summary>The player joined a guild or left one.</summary>
    public static readonly EventType GuildMembershipChanged = EventManager.CreateEventType();

    /// <summary>Its members or its own data changed.</summary>
    public static readonly EventType GuildInfoUpdated = EventManager.CreateEventType();

    [Shell] public GuildInfo? MyGuild => null;
    [Shell] public bool IsGuildChestInProgress => false;

    public static readonly EventType GuildJoinRequestAccepted = EventManager.CreateEventType();
    public static readonly EventType GuildInviteRequestReceived = EventManager.CreateEventType();
    public static readonly EventType GuildJoinOrInviteRequestSeen = EventManager.CreateEventType();
    [Shell] public UserGuildEffort? UserGuildEffort => null;
}
