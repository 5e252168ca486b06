namespace Gloamcraft.Platform;

/// <summary>Something that a routine can wait for.</summary>
public interface IOperation
{
    bool IsDone { get; }
}
