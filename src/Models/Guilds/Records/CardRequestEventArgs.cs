using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public sealed class CardRequestEventArgs(CardRequestInfo request) : EventArgs(GuildsModel.Instance, true, true)
{
    public CardRequestInfo Request => request;
}
