namespace Gloamcraft.Framework;

/// <summary>A click beside the popups closes the top one.</summary>
public class BackgroundDisabler : Addon<NComponent>
{
    protected override void EngineStart()
    {
        base.EngineStart();
        MyComponent.Clickable = true;
        SafeSubscribe(MyComponent, MouseEvents.OnClick, OnClick);
    }

    private void OnClick(EventArgs args)
    {
        // Clicks on what stands in front of the background bubble up to it.
        if (ReferenceEquals(args.OriginalTarget, MyComponent))
            PopupManager.Instance.CloseTopPopup();
    }
}
