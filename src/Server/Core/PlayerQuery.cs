using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>An operation that only reads. If it changes players, records or the database, nothing of that is saved.</summary>
internal abstract class PlayerQuery<TRequest, TAnswer>(HandlerDefinition<TRequest, TAnswer> definition)
    : PlayerOperation<TRequest, TAnswer>(definition)
    where TRequest : class, IMessage, new()
    where TAnswer : class, IMessage
{
    public sealed override bool OnlyReads => true;
}
