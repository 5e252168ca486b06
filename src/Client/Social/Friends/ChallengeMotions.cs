namespace Gloamcraft.Client;

/// <summary>The movements that the challenge's hint and its banner share.</summary>
internal static class ChallengeMotions
{
    /// <summary>Runs from 0 to 1 by itself, for as long as the owner lives. A routine may wait for it.</summary>
    public static WaitForSeconds Play(this NComponent owner, float seconds, Func<float, float> easing, Action<float> show)
    {
        show(0);
        owner.AddAnimation01(show, easing, seconds, duration: seconds);
        return new WaitForSeconds(seconds);
    }

    /// <summary>Shows so much of it, from the left. Its parent is the panel that cuts it.</summary>
    public static void Reveal(this NLocalizedLabel text, float share)
    {
        var holder = text.Parent!;
        var width = Scalar.Clamp01(share) * holder.Width;
        holder.PanelAddon!.ClippingSize = new Vector4(width / 2, -holder.Height / 2, width, holder.Height);
        text.Visible = width > 0;
    }
}
