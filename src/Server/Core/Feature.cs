using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// A part of the server, with its tables, state and timers. Features are found by reflection, and each server has one object of
/// each. Every method here runs inside a transaction. To get events from other parts, a feature implements
/// <see cref="IListener{TEvent}"/>. Its fields are not rolled back, so change them in <see cref="Transaction.Afterwards"/>.
/// </summary>
internal abstract class Feature
{
    /// <summary>The result of <see cref="CatchUp"/> if nothing becomes due unless the player changes.</summary>
    protected const long Never = long.MaxValue;

    /// <summary>Set before any of the methods below is called.</summary>
    public GameServer Server { get; set; }

    /// <summary>
    /// Features with a lower number are called first. Those with the same number are called in the order of their stored names.
    /// </summary>
    public virtual int Order => 0;

    /// <summary>
    /// The SQL that creates the feature's tables. Each entry runs once for each database: add new ones at the end, and never
    /// change existing ones.
    /// </summary>
    public virtual string[] Migrations => [];

    /// <summary>Called at each start of the server, before clients can connect.</summary>
    public virtual void Start(Transaction transaction)
    {
    }

    /// <summary>
    /// Sets the feature's initial state for a player. It is called once for each player: for a new one at the registration, and
    /// for one who registered before the feature existed at the next login.
    /// </summary>
    public virtual void Initialize(Player player)
    {
    }

    /// <summary>
    /// Sets the state for an account that starts with everything unlocked. It is called after <see cref="Initialize"/> of all
    /// features.
    /// </summary>
    public virtual void MakeVeteran(Player player)
    {
    }

    /// <summary>
    /// Does what has become due for a player. Returns the time at which something will be due again if the player does not
    /// change. It is called before a login is answered. While the player is online, it is called again at that time and after
    /// each change of the player.
    /// </summary>
    public virtual long CatchUp(Player player) => Never;

    /// <summary>
    /// Adds data to the answer of a login. The answer is a copy of <see cref="Player.State"/>, so changes to it are not stored.
    /// Pushes are sent after it.
    /// </summary>
    public virtual void Login(Player player, WizardLoginResponse answer)
    {
    }

    /// <summary>Called when the player's session ends, or when another one replaces it.</summary>
    public virtual void Logout(Player player)
    {
    }

    /// <summary>
    /// Called once a second, to do what has become due for the whole world. The clock may have jumped by days since the last
    /// call.
    /// </summary>
    public virtual void Tick(Transaction transaction)
    {
    }
}
