namespace Gloamcraft.Framework;

/// <summary>
/// The background of a hint. It has an arrow between two parts, whose lengths determine the position of the arrow.
/// </summary>
public class HintComponent : NGroup
{
    [Authored] private NComponent? firstHalf;
    [Authored] private NComponent? secondHalf;

    public NComponent? FirstHalf => firstHalf.OrNull();
    public NComponent? SecondHalf => secondHalf.OrNull();
}
