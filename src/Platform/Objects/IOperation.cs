namespace Gloamcraft.Platform;

/// <summary>An operation for which a routine can wait.</summary>
public interface IOperation
{
    bool IsDone { get; }
}
