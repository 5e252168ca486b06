namespace Gloamcraft.Framework;

/// <summary>A hint's background with an arrow between two pieces, whose lengths say where the arrow stands.</summary>
public class HintComponent : NGroup
{
    [Authored] private NComponent? firstHalf;
    [Authored] private NComponent? secondHalf;

    public NComponent? FirstHalf => firstHalf.OrNull();
    public NComponent? SecondHalf => secondHalf.OrNull();
}
