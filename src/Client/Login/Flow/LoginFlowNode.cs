namespace Gloamcraft.Client;

/// <summary>
/// A step of the login flow. What it reports is heard in the next update, so each step has an update of its own.
/// </summary>
public abstract class LoginFlowNode(LoginManager loginManager) : EventDispatcher
{
    protected static readonly NLogger logger = new("Vorhale.Login");

    protected LoginManager LoginManager => loginManager;

    public override void Dispatch(EventType eventType) => Later(() => base.Dispatch(eventType, new EventArgs(this, true, true)));

    /// <summary>Forgets what belongs to one login.</summary>
    public virtual void Clear()
    {
    }

    /// <summary>Ends subscriptions outside of the flow.</summary>
    public virtual void Release()
    {
    }

    /// <summary>
    /// In the next update, unless the login has begun again by then: two attempts side by side trip each other up.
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

    /// <summary>Sends a request whose answer counts for this attempt alone.</summary>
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
