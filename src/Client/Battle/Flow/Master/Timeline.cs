namespace Gloamcraft.Client;

/// <summary>Brings the ticks of a battle to its simulator in time.</summary>
[Shell]
public partial class Timeline
{
    [Shell] public TickProvider? TickProvider => null;
}

/// <summary>Where a battle's ticks come from.</summary>
[Shell]
public abstract partial class TickProvider
{
    /// <summary>Both are the time of creation, until a tick of the server moves the first.</summary>
    public DateTime LastReceivedTickTime { get; protected set; } = NTime.Now;
    public DateTime InitializedTime { get; } = NTime.Now;
}
