using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// One thing that the server does, with all it needs. A feature is found by itself, and each server has one object of it. Every
/// hook runs inside a transaction. To hear of what others do, a feature implements <see cref="IListener{TEvent}"/>. Fields of
/// a feature are not rolled back: change them in <see cref="Transaction.Afterwards"/>.
/// </summary>
internal abstract class Feature
{
    /// <summary>Set before any hook runs.</summary>
    public GameServer Server { get; set; }

    /// <summary>Features with a lower number have their turn first; equal ones go by name.</summary>
    public virtual int Order => 0;

    /// <summary>
    /// The SQL that makes the feature's tables. Each entry runs once for a file: add to the end, never change one.
    /// </summary>
    public virtual string[] Migrations => [];

    /// <summary>At each start of the server, before anybody can connect.</summary>
    public virtual void Start(Transaction transaction)
    {
    }

    /// <summary>
    /// The feature's share of a new player. Runs once for everybody: those older than the feature get it at login.
    /// </summary>
    public virtual void Welcome(Player player)
    {
    }

    /// <summary>After all have welcomed a veteran: opens the feature as a long time of playing would.</summary>
    public virtual void MakeVeteran(Player player)
    {
    }

    /// <summary>Does what has fallen due for a player: before the login is answered, and once a second while online.</summary>
    public virtual void CatchUp(Player player)
    {
    }

    /// <summary>
    /// The answer is a copy of <see cref="Player.State"/>; this adds what is not stored there. Pushes follow it.
    /// </summary>
    public virtual void Login(Player player, WizardLoginResponse answer)
    {
    }

    /// <summary>The player's session is over, or another one takes its place.</summary>
    public virtual void Logout(Player player)
    {
    }

    /// <summary>Once a second: does what has fallen due in the world. The clock may have jumped by days.</summary>
    public virtual void Tick(Transaction transaction)
    {
    }
}
