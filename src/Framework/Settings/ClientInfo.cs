namespace Gloamcraft.Framework;

/// <summary>Information about the player's location from the settings server.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class ClientInfo : NSettings<ClientInfo>
{
    public string? CountryCode { get; set; }
}
