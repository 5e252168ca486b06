namespace Gloamcraft.Framework;

public enum TransactionStatus
{
    Started,
    Cancelled,
    Success,
    Failed,
}

/// <summary>The product id is only set for a successful purchase.</summary>
public class TransactionStatusChangedEventArgs(IEventDispatcher target, TransactionStatus status, string? productId)
    : EventArgs(target, true, true)
{
    public TransactionStatus TransactionStatus => status;
    public string? ProductId => productId;
}
