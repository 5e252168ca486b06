using System.Threading;

namespace Gloamcraft.Framework;

// Events of the two channels, on their threads. Those of an earlier connection change nothing.
public sealed partial class Communicator
{
    private void OnReceiveEvent(EventCode eventCode, SocketInfo about, object? data)
    {
        lock (connectionLock)
        {
            if (about != socketInfo)
                return;
            switch (eventCode)
            {
                case EventCode.Receiving:
                    NTimer.TerminateAndClear(ref requestTimer);
                    StartRequestTimer(about);
                    return;
                case EventCode.ReceiveFinished:
                    NTimer.TerminateAndClear(ref requestTimer);
                    break;
                case EventCode.ReceiveFailed or EventCode.Disconnected:
                    Disconnect();
                    break;
            }
        }
        NotifyDelegates(eventCode, about, data);
    }

    private void OnSendEvent(EventCode eventCode, SocketInfo about, object? data)
    {
        lock (connectionLock)
        {
            if (about != socketInfo)
                return;
            if (eventCode == EventCode.SendFailed)
            {
                Interlocked.Increment(ref sendFailedCount);
                Disconnect();
            }
        }
        NotifyDelegates(eventCode, about, data);
    }

    private void StartRequestTimer(SocketInfo about)
    {
        ITimerInfo? started = null;
        started = requestTimer = NTimer.Start(RequestTimeoutMillis / 1000.0, () => OnRequestTimeout(about, started));
    }

    private void OnRequestTimeout(SocketInfo about, ITimerInfo? timer)
    {
        lock (connectionLock)
        {
            // Bytes may have arrived in the moment when the timer fired.
            if (about != socketInfo || timer != requestTimer)
                return;
            requestTimer = null;
            Disconnect();
        }
        NotifyDelegates(EventCode.DisconnectedTimeout, about);
    }
}
