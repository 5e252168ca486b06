namespace Gloamcraft.Server;

/// <summary>A feature that handles an event, inside the transaction that raised it.</summary>
internal interface IListener<in TEvent>
{
    void Handle(TEvent happened);
}
