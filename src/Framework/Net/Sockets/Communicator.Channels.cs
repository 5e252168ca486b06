using System.Threading;

namespace Gloamcraft.Framework;

// Handles the events of both channels on their threads. Events of earlier connections are ignored.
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
            // Data may have arrived just when the timer has elapsed.
            if (about != socketInfo || timer != requestTimer)
                return;
            requestTimer = null;
            EngineLog.Info($"{about.HostInfo} has sent only a part of a message for {RequestTimeoutMillis} ms.");
            Disconnect();
        }
        NotifyDelegates(EventCode.DisconnectedTimeout, about);
    }
}
