namespace Gloamcraft.Client;

/// <summary>A popup that is updated when the state of the live event changes.</summary>
public abstract class LiveEventPopupBase : Popup
{
    protected static LiveEventModel Model => LiveEventModel.Instance;

    protected override void OnStart()
    {
        base.OnStart();
        LiveEventUtil.SetAudioSwitch();
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        SafeSubscribe(Model, LiveEventModel.ModelUpdated, OnModelUpdated);
        SafeSubscribe(Model.EventEnded, OnEventEnded);
    }

    protected abstract void OnEventEnded();

    protected abstract void OnModelUpdated();
}
