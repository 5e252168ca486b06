using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Accepts the token for push messages. It is not used, because the server sends none.</summary>
internal sealed class DeviceToken()
    : PlayerOperation<UpdateDeviceTokenRequest, UpdateDeviceTokenResponse>(HandlerCode.UPDATE_DEVICE_TOKEN)
{
    protected override UpdateDeviceTokenResponse Answer(
        UpdateDeviceTokenRequest request, Player player, Transaction transaction) => new();
}
