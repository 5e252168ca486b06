namespace Gloamcraft.Framework;

/// <summary>What the settings server has found out about this player's place.</summary>
public class ClientInfo : NSettings<ClientInfo>
{
    public string? CountryCode { get; set; }
}
