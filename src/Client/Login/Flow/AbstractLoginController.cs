namespace Gloamcraft.Client;

/// <summary>The component of the login scene that runs the login. It exists as long as the scene.</summary>
public abstract class AbstractLoginController : SceneBehaviourEventDispatcher, ILoginController
{
    private static bool initialLoginTrackSent;
    protected LoginManager? loginManager;

    public LoginManager? LoginManager => loginManager;

    protected abstract SceneInfo LoginSceneInfo { get; }

    public abstract ISerializationStrategy GetSerializationStrategy();

    public abstract void DoCustomServerRequests(GWLoginModel gwLoginModel);

    public virtual void CustomServerRequestsFinished() => loginManager?.FinishLogin();

    public abstract void OnLoginDone();

    public virtual void InitializeOptionalModules()
    {
    }

    protected virtual void OnStartFinished()
    {
    }

    protected virtual LoginManager BuildLoginManager() => new(this, false, null);

    protected virtual void OnBeforeStart()
    {
    }

    protected override void EngineStart()
    {
        OnBeforeStart();
        if (!initialLoginTrackSent)
        {
            AnalyticsUtilTracker.SceneChangeEnded(LoginSceneInfo.SceneID, true);
            initialLoginTrackSent = true;
        }
        loginManager = BuildLoginManager();
        loginManager.BeginLogin();
        OnStartFinished();
    }

    protected override void EngineDestroy()
    {
        loginManager?.Destroy();
        base.EngineDestroy();
    }
}
