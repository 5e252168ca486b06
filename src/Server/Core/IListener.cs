namespace Gloamcraft.Server;

/// <summary>A feature that hears an event, inside the transaction that raised it.</summary>
internal interface IListener<in TEvent>
{
    void Hear(TEvent happened);
}
