namespace Gloamcraft.Base;

/// <summary>The arguments of a dispatched event.</summary>
public class EventArgs
{
}
