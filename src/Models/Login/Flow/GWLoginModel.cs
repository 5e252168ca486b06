using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>What the game world answered to a login.</summary>
public sealed class GWLoginModel
{
    public long LoginId { get; set; }
    public string? PaymentId { get; set; }
    public string? TrackingId { get; set; }
    public string? LanguageCode { get; set; }
    public bool IsRegistration { get; set; }
    public long RegistrationTime { get; set; }
    public IReadOnlyList<SocialNetworkLoginInfo> SocialNetworkLoginInfoList { get; set; } = [];
}

/// <summary>The game's own login, which travels inside that of the game world.</summary>
public class GWCustomBusinessLogic
{
    public virtual byte[]? CreateRequestPayload() => null;

    /// <summary>False when the payload cannot be understood: the login has failed then.</summary>
    public virtual bool HandleResponsePayload(GWLoginStatus status, byte[]? payload, long loginId) => true;
}
