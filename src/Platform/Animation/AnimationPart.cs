namespace Gloamcraft.Platform;

/// <summary>A component that moves with the time of the game.</summary>
internal interface IAnimated
{
    void Animate(float seconds);
}

/// <summary>The turn of everything that moves by itself: machines, clips, particles, trails.</summary>
internal sealed class AnimationPart : FramePart
{
    private static readonly List<IAnimated?> Animated = [];

    public static void Add(IAnimated animated) => Animated.Add(animated);

    /// <summary>Leaves a gap, for the list may be in use.</summary>
    public static void Remove(IAnimated animated)
    {
        var index = Animated.IndexOf(animated);
        if (index >= 0)
            Animated[index] = null;
    }

    public override void Animate()
    {
        for (var i = 0; i < Animated.Count; i++)
        {
            if (Animated[i] is Component component)
                World.Guard(component, static animated => ((IAnimated)animated).Animate(Clock.FrameTime));
        }

        Animated.RemoveAll(static animated => animated == null);
    }

    public override void Stop() => Animated.Clear();
}
