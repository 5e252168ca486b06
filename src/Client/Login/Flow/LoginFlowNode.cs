namespace Gloamcraft.Client;

/// <summary>A step of the login flow. What it reports is heard in the next update, so each step has an update of its own.</summary>
public abstract class LoginFlowNode(LoginManager loginManager) : EventDispatcher
{
    protected static readonly NLogger logger = new("Vorhale.Login");

    protected LoginManager LoginManager => loginManager;

    public override void Dispatch(EventType eventType) =>
        MainThreadInvoker.Invoke(() => base.Dispatch(eventType, new EventArgs(this, true, true)));

    /// <summary>Forgets what belongs to one login.</summary>
    public virtual void Clear()
    {
    }

    /// <summary>Ends subscriptions outside of the flow.</summary>
    public virtual void Release()
    {
    }
}
