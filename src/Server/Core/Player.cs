using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// One transaction's copy of a player. Just change it: the transaction saves what differs and pushes a changed wallet. It is
/// of no use afterwards, so whoever wants to remember a player keeps the id.
/// </summary>
internal sealed class Player(Transaction transaction, long id, PlayerRow row)
{
    public long Id => id;

    public Transaction Transaction => transaction.Open;

    /// <summary>In the form in which the client gets it at login.</summary>
    public WizardLoginResponse State => Row.State;

    public Wallet Wallet => Row.Wallet;
    public UserInfo Info => State.userInfo!;
    public long Now => Transaction.Now;

    public bool IsOnline => transaction.Server.World.IsOnline(id);
    public bool CanHear => transaction.Server.World.CanHear(id);

    public AvailabilityStatus Availability => ComputerPlayers.AvailabilityOf(Transaction, id);

    /// <summary>In a battle, or in the queue for one.</summary>
    public bool IsEngaged => transaction.Server.Battles.ActiveBattleOf(id) != null || transaction.Server.MatchMaker.IsWaiting(id);

    public bool IsVip => State.vipInfo is { isActive: true } vip && vip.expiresAt > Now;

    internal PlayerRow Row => transaction.IsOpen ? row : throw new InvalidOperationException("The player's transaction is over.");

    /// <summary>
    /// What the server keeps about the player beyond the login answer: any class of public fields and properties, messages
    /// among them. It is stored under the class's name.
    /// </summary>
    public T Record<T>() where T : class, new() => Row.Record<T>();

    public UserCardInfo? Card(int spellType) => State.cards.Find(card => card.spellType == spellType);

    /// <summary>Sent once all is saved, before the answer; never after a refusal, and not to who is away.</summary>
    public void Push(int handlerCode, object message) => Transaction.Push(id, handlerCode, message);

    public void Push<T>(UnicastDefinition<T> definition, T message) where T : class, IMessage => Push(definition.Code, message);
}
