namespace Gloamcraft.Client;

/// <summary>The pace of a reveal of rewards.</summary>
public sealed class OrbOpeningAnimationSettings : DataAsset
{
    /// <summary>The alpha of a flipped card's name and count.</summary>
    [Authored(Required = true)] public AnimationCurve cardNameFadeIn;

    /// <summary>The alpha of the panel beside a new card.</summary>
    [Authored(Required = true)] public AnimationCurve cardProgressFadeIn;

    /// <summary>The alpha of a flash of light.</summary>
    [Authored(Required = true)] public AnimationCurve vignetteFadeOut;

    /// <summary>Seconds without taps once the pile lies there.</summary>
    [Authored] public float ShowAllCardsInitialDelay;

    /// <summary>The same for the grid.</summary>
    [Authored] public float ShowAllCardsInGridTapDelay;

    /// <summary>The same for a new card.</summary>
    [Authored] public float ShowNewCardTapDelay;
}
