namespace Gloamcraft.Framework;

/// <summary>Closes the top popup when the user clicks beside it.</summary>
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
        // Clicks on components in front of the background also bubble up to it.
        if (ReferenceEquals(args.OriginalTarget, MyComponent))
            PopupManager.Instance.CloseTopPopup();
    }
}
