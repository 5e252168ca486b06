using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Stores any data of the client and returns it with the next login.</summary>
internal sealed class SavePrototypeState()
    : PlayerOperation<SavePrototypeStateRequest, SimpleResponse>(Handlers.SavePrototypeState)
{
    protected override SimpleResponse? Answer(SavePrototypeStateRequest request, Player player, Transaction transaction)
    {
        if (request.prototypeState?.GetExtensionObject(false)?.Length > Limits.BytesOfPrototypeState)
            return null;
        player.State.prototypeState = request.prototypeState;
        return Success;
    }
}
