using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

public sealed class CardRequestEventArgs(CardRequestInfo request) : EventArgs(GuildsModel.Instance, true, true)
{
    public CardRequestInfo Request => request;
}
