namespace Gloamcraft.Client;

/// <summary>Animations that the hint and the banner of a challenge share.</summary>
internal static class ChallengeMotions
{
    /// <summary>
    /// Calls <paramref name="show"/> with values from 0 to 1 while the owner exists. A routine can wait for the returned
    /// object.
    /// </summary>
    public static WaitForSeconds Play(this NComponent owner, float seconds, Func<float, float> easing, Action<float> show)
    {
        show(0);
        owner.AddAnimation01(show, easing, seconds, duration: seconds);
        return new WaitForSeconds(seconds);
    }

    /// <summary>Shows the given share of the text, starting from the left. The panel of its parent clips the rest.</summary>
    public static void Reveal(this NLocalizedLabel text, float share)
    {
        var holder = text.Parent!;
        var width = Scalar.Clamp01(share) * holder.Width;
        holder.PanelAddon!.ClippingSize = new Vector4(width / 2, -holder.Height / 2, width, holder.Height);
        text.Visible = width > 0;
    }
}
