namespace Gloamcraft.Protocol;

/// <summary>An answer that says whether the server has done what was requested.</summary>
public interface IStatusAnswer : IMessage
{
    SimpleStatus status { get; }
}
