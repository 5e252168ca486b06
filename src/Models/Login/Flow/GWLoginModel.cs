using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The game world server's response to a login.</summary>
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

/// <summary>The game's own login data, which is embedded in the game world login.</summary>
public class GWCustomBusinessLogic
{
    public virtual byte[]? CreateRequestPayload() => null;

    /// <summary>Returns false if the payload cannot be read. The login has then failed.</summary>
    public virtual bool HandleResponsePayload(GWLoginStatus status, byte[]? payload, long loginId) => true;
}
