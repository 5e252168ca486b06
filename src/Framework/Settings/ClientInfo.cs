namespace Gloamcraft.Framework;

/// <summary>What the settings server has found out about this player's place.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class ClientInfo : NSettings<ClientInfo>
{
    public string? CountryCode { get; set; }
}
