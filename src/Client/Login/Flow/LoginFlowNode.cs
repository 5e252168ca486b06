namespace Gloamcraft.Client;

/// <summary>
/// A step of the login process. Its events are handled in the next update, so each step runs in a separate update.
/// </summary>
public abstract class LoginFlowNode(LoginManager loginManager) : EventDispatcher
{
    protected static readonly NLogger logger = new("Vorhale.Login");

    protected LoginManager LoginManager => loginManager;

    public override void Dispatch(EventType eventType) => Later(() => base.Dispatch(eventType, new EventArgs(this, true, true)));

    /// <summary>Clears the data of one login.</summary>
    public virtual void Clear()
    {
    }

    /// <summary>Removes subscriptions to objects outside the login process.</summary>
    public virtual void Release()
    {
    }

    /// <summary>
    /// Runs the step in the next update, unless another login attempt has started by then. Two attempts at the same time
    /// would interfere with each other.
    /// </summary>
    protected void Later(Action step)
    {
        var attempt = loginManager.Attempt;
        MainThreadInvoker.Invoke(() =>
        {
            if (attempt == loginManager.Attempt)
                step();
        });
    }

    /// <summary>Sends a request. The response is ignored if another login attempt has started.</summary>
    protected void Request(Session server, int handlerCode, object request, OnReceive onAnswer)
    {
        var attempt = loginManager.Attempt;
        server.Send(handlerCode, request, (code, answer) =>
        {
            if (attempt == loginManager.Attempt)
                onAnswer(code, answer);
        });
    }
}
