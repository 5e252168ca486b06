namespace Gloamcraft.Client;

/// <summary>
/// A button at the edge of a list that scrolls to rows outside the visible area. It shows the number of new rows there.
/// </summary>
public sealed class UnreadIndicator : NGroup
{
    private const float FadeSeconds = 0.4f;

    [Authored(Required = true)] private NGroup badge;

    public void Show(int unread)
    {
        badge.Visible = unread > 0;
        badge.MainLabel!.Label!.Text = unread.ToStringLookup();
        Switch(true);
    }

    public void Hide() => Switch(false);

    public void HideAtOnce()
    {
        FadeAnimator.StopFading(this);
        Alpha = 0;
        Enabled = false;
    }

    private void Switch(bool isOn)
    {
        if (Enabled == isOn)
            return;
        Enabled = isOn;
        FadeAnimator.Fade(this, isOn, FadeSeconds);
    }
}
