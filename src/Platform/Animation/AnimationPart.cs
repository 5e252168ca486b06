namespace Gloamcraft.Platform;

/// <summary>A component that is updated with the game's time.</summary>
internal interface IAnimated
{
    void Animate(float seconds);
}

/// <summary>Updates everything that is animated: state machines, clips, particles and trails.</summary>
internal sealed class AnimationPart : FramePart
{
    private static readonly List<IAnimated?> Animated = [];

    public static void Add(IAnimated animated) => Animated.Add(animated);

    /// <summary>Replaces the entry by null instead of removing it, because the list may be being enumerated.</summary>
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
