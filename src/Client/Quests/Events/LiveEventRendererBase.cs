namespace Gloamcraft.Client;

/// <summary>A list cell that is updated when the state of the live event changes.</summary>
public abstract class LiveEventRendererBase : NRenderer
{
    protected static LiveEventModel Model => LiveEventModel.Instance;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(Model, LiveEventModel.ModelUpdated, OnModelUpdated);
        OnModelUpdated();
    }

    protected virtual void OnModelUpdated()
    {
    }
}
