using System.Threading;

namespace Gloamcraft.Framework;

/// <summary>Numbers a session's requests, from 0 on and never again from the start.</summary>
public sealed class TransactionGenerator
{
    private int transactionId = -1;

    public int NextTransactionId() => Interlocked.Increment(ref transactionId);
}
