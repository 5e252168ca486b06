using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// An operation for players who are logged in, inside a transaction. Its changes are saved before the answer is sent. To refuse,
/// return null or <see cref="Transaction.Refuse{TAnswer}"/>. Then nothing is changed.
/// </summary>
internal abstract class PlayerOperation<TRequest, TAnswer> : Operation<TRequest, TAnswer>
    where TRequest : class, IMessage, new()
    where TAnswer : class, IMessage
{
    protected PlayerOperation(int code) : base(code)
    {
    }

    protected PlayerOperation(HandlerDefinition<TRequest, TAnswer> definition) : base(definition)
    {
    }

    /// <summary>
    /// Requests that store something wait for the result of the player's last battle. Queries don't, because most requests
    /// during a battle are queries.
    /// </summary>
    public override Task WhenReady(object request, ClientSession client) =>
        OnlyReads ? Task.CompletedTask : client.Server.Battles.WhenSettled(client.PlayerId);

    protected static SimpleResponse Success => new() { status = SimpleStatus.Success };

    protected sealed override TAnswer? Answer(TRequest request, ClientSession client) =>
        IsCheat && !client.Server.Options.AllowsCheats
            ? null
            : AsPlayer(client, player =>
            {
                player.Transaction.IsReadOnly = OnlyReads;
                return Answer(request, player, player.Transaction);
            });

    protected abstract TAnswer? Answer(TRequest request, Player player, Transaction transaction);
}
