using System.Threading;

namespace Gloamcraft.Framework;

/// <summary>Generates the transaction ids of a session's requests. They begin with 0 and are never reused.</summary>
public sealed class TransactionGenerator
{
    private int transactionId = -1;

    public int NextTransactionId() => Interlocked.Increment(ref transactionId);
}
