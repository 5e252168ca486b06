namespace Gloamcraft.Client;

/// <summary>The timing of the reveal of rewards.</summary>
public sealed class OrbOpeningAnimationSettings : DataAsset
{
    /// <summary>The alpha value of the name and count of a card that has been turned over.</summary>
    [Authored(Required = true)] public AnimationCurve cardNameFadeIn;

    /// <summary>The alpha value of the panel next to a new card.</summary>
    [Authored(Required = true)] public AnimationCurve cardProgressFadeIn;

    /// <summary>The alpha value of a flash of light.</summary>
    [Authored(Required = true)] public AnimationCurve vignetteFadeOut;

    /// <summary>The time in seconds during which taps are ignored after the pile has appeared.</summary>
    [Authored] public float ShowAllCardsInitialDelay;

    /// <summary>The same for the grid.</summary>
    [Authored] public float ShowAllCardsInGridTapDelay;

    /// <summary>The same for a new card.</summary>
    [Authored] public float ShowNewCardTapDelay;
}
