namespace Gloamcraft.Framework;

/// <summary>A component that can get the focus by the keyboard.</summary>
public class NFocusableObject : NComponent
{
    public NFocusGroup? MyFocusGroup { get; set; }

    protected override void OnAwake()
    {
        base.OnAwake();
        Subscribe(MouseEvents.OnFocusChange, FocusChanged);
    }

    public void FocusChanged(EventArgs args)
    {
        if (args is FocusChangedArgs { InFocus: true } && MyFocusGroup.Alive())
            MyFocusGroup.FocusObject(this);
    }
}
