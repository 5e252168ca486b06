using System.IO;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Adds the game's own login data to the login to the game world.</summary>
public sealed class GWCustomBusinessLogicZl : GWCustomBusinessLogic
{
    private static SerializationStrategyZL SerializationStrategy =>
        (SerializationStrategyZL)SessionZl.GameworldServer.SerializationStrategy!;

    public override byte[] CreateRequestPayload() => SerializationStrategy.Serialize(LoginModel.Instance.GenerateLoginRequest());

    public override bool HandleResponsePayload(GWLoginStatus status, byte[]? payload, long loginId)
    {
        if (payload is not { Length: > 0 })
            return false;
        WizardLoginResponse response;
        try
        {
            response = SerializationStrategy.Deserialize<WizardLoginResponse>(payload);
        }
        catch (InvalidDataException error)
        {
            NLog.FatalError("The game's login response cannot be read.", error);
            return false;
        }
        LoginModel.Instance.ProcessLoginResponse(response, loginId);
        if (status == GWLoginStatus.REGISTRATION_SUCCESS)
            AnalyticsZlTracker.TrackLanguageChanged(NLocalization.Instance.CurrentLanguage.LanguageInfo.Name);
        return true;
    }
}
