/*
 * Tests the stored records of purchases and the status events of DirectPaymentProvider. Records
 * are kept per product in two sets, Purchased and BackedUp, which must survive a cancelled
 * purchase and vanish with a successful one.
 */
namespace Gloamcraft.Framework.Tests;

public sealed class TransactionTests : IDisposable
{
    private readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// In the second case "a" has no value and is dropped, "b" keeps only the 2, and "c" is read
    /// with an empty value. A blank record gives null, not an empty list.
    /// </summary>
    [Theory]
    [InlineData("a=1|b=2", "[a, 1][b, 2]", 0)]
    [InlineData("a|b=2=3|c=", "[b, 2][c, ]", 2)]
    [InlineData(" ", null, 0)]
    public void Readable_parts_of_a_damaged_purchase_record_are_used(string stored, string? read, int complaints)
    {
        // The key is written out, so the test also fixes the format under which Purchased finds
        // its records.
        Storage.Instance.StoreStringForKey("TE_TransactionParameter_gems", stored);

        Assert.Equal(read, TransactionRecords.Purchased.Read("gems") is { } pairs ? string.Concat(pairs) : null);
        Assert.Equal(complaints, stage.Errors.Count);
    }

    [Fact]
    public void Purchase_starts_and_is_cancelled_once_and_only_success_deletes_its_records()
    {
        var store = new TestPaymentProvider();
        var heard = new List<TransactionStatus>();
        store.Subscribe(
            DirectPaymentProvider.TransactionStateChangedEvent,
            args => heard.Add(((TransactionStatusChangedEventArgs)args).TransactionStatus));
        var parameters = new Dictionary<string, string> { ["loginId"] = "7", ["dealId"] = "2" };
        TransactionRecords[] both = [TransactionRecords.Purchased, TransactionRecords.BackedUp];
        Array.ForEach(both, records => records.Save("gems", parameters));
        // A record of another product shows that success deletes only its own.
        TransactionRecords.BackedUp.Save("other", parameters);

        store.StartAndCancelTwice();
        Assert.All(both, records => Assert.Equal(parameters, records.Read("gems")));
        store.Complete("gems");
        Assert.All(both, records => Assert.False(records.IsSaved("gems")));
        Assert.True(TransactionRecords.BackedUp.IsSaved("other"));
        // The repeated start and the repeated cancellation raised no second event.
        Assert.Equal([TransactionStatus.Started, TransactionStatus.Cancelled, TransactionStatus.Success], heard);
    }

    /// <summary>
    /// Makes the base class's transaction steps callable from the test.
    /// </summary>
    private sealed class TestPaymentProvider() : DirectPaymentProvider("TestPaymentProvider")
    {
        public void StartAndCancelTwice()
        {
            OnTransactionStarted();
            OnTransactionStarted();
            OnTransactionCancelled();
            OnTransactionCancelled();
        }

        public void Complete(string productId) => OnTransactionSuccess(productId);
    }
}
