namespace Gloamcraft.BattleView;

public partial class BattleObjectView
{
    public virtual float DeactivationDelay => deactivationDelay;

    public bool DeathAnimationStarted { get; protected set; }

    public float TimeSinceDeath { get; private set; }

    /// <summary>
    /// Starts the death of the view. If there is no deactivation delay, the view is disposed immediately, so an override must
    /// read what it needs before calling this.
    /// </summary>
    public virtual void Deactivate()
    {
        DeathAnimationStarted = true;
        TimeSinceDeath = 0;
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

    /// <summary>
    /// Returns the view to its pool. Timers and subscriptions continue. An override must stop those that should end.
    /// </summary>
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
        // This is checked last, so that the view receives its remaining events and its Deactivate call even in a very long
        // frame.
        if (DeathAnimationStarted && TimeSinceDeath > DeactivationDelay)
            Dispose();
    }
}
