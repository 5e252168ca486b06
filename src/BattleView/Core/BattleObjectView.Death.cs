namespace Gloamcraft.BattleView;

public partial class BattleObjectView
{
    public virtual float DeactivationDelay => deactivationDelay;

    public bool DeathAnimationStarted { get; protected set; }

    public float TimeSinceDeath { get; private set; }

    /// <summary>Starts the death. Without a delay the view is disposed here: an override takes what it needs first.</summary>
    public virtual void Deactivate()
    {
        (DeathAnimationStarted, TimeSinceDeath) = (true, 0);
        try
        {
            if (DeactivationDelay <= 0)
                Dispose();
            foreach (var listener in PoolingData.Listeners)
                (listener as IDeathListener)?.Deactivate();
        }
        catch (Exception error)
        {
            NLog.FatalError(error);
        }
    }

    /// <summary>Back into the pool. Timers and subscriptions go on: an override ends those that must not.</summary>
    public virtual void Dispose()
    {
        ViewController?.DisposeView(this);
        if (PoolingData.ParentPool == null)
        {
            Destroy(SceneObject);
            return;
        }

        PoolingData.OnRelease();
        Data = null;
        IsPreview = false;
    }

    protected virtual void DeadUpdate(float dT)
    {
    }

    private void UpdateDeath(float dT)
    {
        foreach (var listener in PoolingData.Listeners)
        {
            try
            {
                (listener as IDeathListener)?.DeadUpdate(dT, TimeSinceDeath);
            }
            catch (Exception error)
            {
                NLog.FatalError(error);
            }
        }

        DeadUpdate(dT);
        TimeSinceDeath += dT;
        // However long the frame was, the view first gets its last events and its Deactivate.
        if (DeathAnimationStarted && TimeSinceDeath > DeactivationDelay)
            Dispose();
    }
}
