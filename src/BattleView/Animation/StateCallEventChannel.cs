namespace Gloamcraft.BattleView;

/// <summary>When its state begins or ends, notifies the components of its view that listen to a channel.</summary>
public sealed class StateCallEventChannel : StateBehaviourBase
{
    public EventChannel onEnterChannel = EventChannel.None;
    public EventChannel onExitChannel = EventChannel.None;

    protected override void OnStateEnter(StateMachine machine, StateInfo state)
    {
        base.OnStateEnter(machine, state);
        FireEventOnChannel(onEnterChannel);
    }

    protected override void OnStateExit(StateMachine machine, StateInfo state)
    {
        base.OnStateExit(machine, state);
        FireEventOnChannel(onExitChannel);
    }

    private void FireEventOnChannel(EventChannel channel)
    {
        if (channel == EventChannel.None || !ParentView.Alive())
            return;
        foreach (var part in ParentView.SubSpellViews)
            (part as SubSpellEventChannelListener)?.EventFiredOnChannel((int)channel);
    }
}
