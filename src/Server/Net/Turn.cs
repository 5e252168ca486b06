using System.Diagnostics;

namespace Gloamcraft.Server;

/// <summary>The right of a client to have its request executed. Dispose of it when the request is done.</summary>
/// <param name="isLate">Whether the turn was delayed because the address has reached its limits.</param>
internal sealed class Turn(AddressShare? share, ClientConnection? client, bool isLate) : IDisposable
{
    private readonly long begun = Stopwatch.GetTimestamp();
    private bool isOver;

    /// <summary>For a request whose connection has broken in the meantime. It is not counted.</summary>
    public static Turn Free => new(null, null, false);

    public bool IsLate => isLate;

    /// <summary>The size of the request and its answer.</summary>
    public int Bytes { get; set; }

    public void Dispose()
    {
        if (isOver || client == null)
            return;
        isOver = true;
        share!.EndTurn(client, Stopwatch.GetElapsedTime(begun), Bytes);
    }
}
