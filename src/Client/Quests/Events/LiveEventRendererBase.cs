namespace Gloamcraft.Client;

/// <summary>A cell that follows the live event.</summary>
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
