using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Nobody sends notifications to devices here, so the token is only accepted.</summary>
internal sealed class DeviceToken()
    : PlayerOperation<UpdateDeviceTokenRequest, UpdateDeviceTokenResponse>(HandlerCode.UPDATE_DEVICE_TOKEN)
{
    protected override UpdateDeviceTokenResponse Answer(
        UpdateDeviceTokenRequest request, Player player, Transaction transaction) => new();
}
