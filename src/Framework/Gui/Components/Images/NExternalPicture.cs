namespace Gloamcraft.Framework;

/// <summary>Shows a picture from the network, and a spinner until it is loaded.</summary>
public abstract class NExternalPicture : NSpinnerHolder
{
    public static readonly EventType ImageShownChanged = EventManager.CreateEventType("Image Shown Changed");

    private bool imageShown;
    private bool isDestroying;

    /// <summary>
    /// Whether the picture is loaded. An <see cref="NExternalImage"/> also returns true after a failed download.
    /// </summary>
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
