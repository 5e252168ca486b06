namespace Gloamcraft.Framework;

/// <summary>Applies the state of its component to other components.</summary>
public class StateSyncAddon : Addon<NComponent>
{
    [Authored] private List<NComponent> componentsToSync = [];

    public List<NComponent> ComponentsToSync { get => componentsToSync; set => componentsToSync = value; }

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(MyComponent, NComponent.UIStateChanged, OnStateChanged);
    }

    private void OnStateChanged(EventArgs args)
    {
        if (args is not NComponent.UIStateChangedEventArgs change)
            return;
        var state = change.NewState;
        foreach (var component in componentsToSync)
        {
            if (component.Alive())
                component.CurrentUIState = state;
        }
    }
}
