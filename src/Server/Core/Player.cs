using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A transaction's copy of a player. Just change it: the transaction saves what has changed, and pushes a changed wallet. The
/// object is not valid after the transaction, so store the player's id instead.
/// </summary>
internal sealed class Player(Transaction transaction, long id, PlayerRow row)
{
    public long Id => id;

    public Transaction Transaction => transaction.Open;

    /// <summary>The player's state in the format that the client gets at login.</summary>
    public WizardLoginResponse State => Row.State;

    public Wallet Wallet => Row.Wallet;
    public UserInfo Info => State.userInfo!;
    public long Now => Transaction.Now;

    public bool IsOnlineOrReconnecting => transaction.Server.World.IsOnlineOrReconnecting(id);
    public bool CanReceivePushes => transaction.Server.World.CanReceivePushes(id);

    public AvailabilityStatus Availability => ComputerPlayers.AvailabilityOf(Transaction, id);

    /// <summary>Whether the player is in a battle or waits for one.</summary>
    public bool IsBusy => transaction.Server.Battles.ActiveBattleOf(id) != null || transaction.Server.MatchMaker.IsWaiting(id);

    public bool IsVip => State.vipInfo is { isActive: true } vip && vip.expiresAt > Now;

    internal PlayerRow Row => transaction.IsOpen ? row : throw new InvalidOperationException("The player's transaction is over.");

    /// <summary>
    /// Returns the player's record of this class, for data that is not part of the login answer. The class needs a
    /// <see cref="StoredAsAttribute"/>, and public fields with [JsonPropertyName]. They can contain protocol messages.
    /// </summary>
    public T Record<T>() where T : class, new() => Row.Record<T>();

    public UserCardInfo? Card(int spellType) => State.cards.Find(card => card.spellType == spellType);

    /// <summary>
    /// Sends a message after the transaction is saved, and before the answer. It is not sent if the transaction is refused or the
    /// player is offline.
    /// </summary>
    public void Push(int handlerCode, object message) => Transaction.Push(id, handlerCode, message);

    /// <summary>
    /// Whether an earlier message with this code may still be on its way. When it arrives, it overwrites what the client has
    /// changed in the meantime.
    /// </summary>
    public bool IsPushPending(int handlerCode) =>
        Transaction.Server.World.PresenceOf(id)?.Session.IsPushPending(handlerCode) == true;

    public void Push<T>(UnicastDefinition<T> definition, T message) where T : class, IMessage => Push(definition.Code, message);
}
