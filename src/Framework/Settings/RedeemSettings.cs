namespace Gloamcraft.Framework;

/// <summary>The service that exchanges codes for gifts.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class RedeemSettings : NSettings<RedeemSettings>
{
    public bool Enabled { get; set; }
    public string? RedeemUrl { get; set; }
    public string? ValidationMethods { get; set; }
}
