namespace Gloamcraft.Framework;

/// <summary>Shows a picture from the network, with a spinner until it is there.</summary>
public abstract class NExternalPicture : NSpinnerHolder
{
    public static readonly EventType ImageShownChanged = EventManager.CreateEventType("Image Shown Changed");

    private bool imageShown;
    private bool isDestroying;

    /// <summary>The picture is there. An <see cref="NExternalImage"/> says so after a failed download, too.</summary>
    public bool ImageShown
    {
        get => imageShown;
        set
        {
            if (value == imageShown)
                return;
            imageShown = value;
            if (!isDestroying)
                Dispatch(ImageShownChanged, new EventArgs(this, true, true));
        }
    }

    protected override void EngineDestroy()
    {
        isDestroying = true;
        base.EngineDestroy();
    }
}
