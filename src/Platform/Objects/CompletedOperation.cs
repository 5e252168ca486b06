namespace Gloamcraft.Platform;

/// <summary>An operation that had nothing to wait for.</summary>
public sealed class CompletedOperation : IOperation
{
    public static readonly CompletedOperation Instance = new();

    public bool IsDone => true;
}
