namespace Gloamcraft.Battle;

/// <summary>General settings of the client: colours, timings and small rules.</summary>
public partial class GeneralMechanicsSettings : BaseMechanicsSettings
{
    public bool wizardAIEnabled = true;
    public bool ShowPingDetails;
    public int minSpellsInDeck = 4;
    public int minimumOpponentLevel = 2;
    public float colorChangingSpeed = 5;

    /// <summary>
    /// The number of cards in a deck while the player owns fewer than <see cref="NumUniqueCardsForMaxSlot"/> different cards.
    /// </summary>
    public int StartDeckSlots = 7;

    /// <summary>
    /// From this number of different cards on, a deck has <see cref="FullDeckSlots"/> cards and may contain duplicates.
    /// </summary>
    public int NumUniqueCardsForMaxSlot = 7;

    public int FullDeckSlots = 14;
    public Color32 MissingCurrencyColor;
    public int MaxNumberOfFriends = 200;
    public AnimationCurve? BounceInAnimation;
    public AnimationCurve? FlyInAnimationScale;
    public AnimationCurve? FlyInAnimationAlpha;
    public AnimationCurve? BounceOutAnimation;
    public AnimationCurve? DingLabelAnimationCurve;
    public AnimationCurve? DingSpriteScaleCurve;
    public Color AmountDingColor;
    public Color MiniUpgradeColor = new Color32(0, 255, 44);
    public Color BigUpgradeColor = new Color32(255, 255, 128);
    public Color InfoColor = new Color32(127, 127, 127);
    public Color VoidColor = new Color32(0, 255, 44);
    public Color RealmColor = new Color32(255, 255, 128);
    public Color ArcanaColor = new Color32(127, 127, 127);
    public Color32 SelectedAvatarNameColor;
    public AnimationCurve? ClockScaleCurve;
    public float QuarterRotationDuration = 1.2f;
    public float CardRevealingDuration = 0.4f;
    public float CardRevealingOffset = 0.2f;
    public float SequenceInitDelay = 1;
    public float SecondSeqenceOffsetDelay = 5;
    public float SequenceRepatOn = 10;

    /// <summary>When false, bots do not cast anything. A debug command changes it.</summary>
    public bool WizardAIEnabled
    {
        get => wizardAIEnabled;
        set => wizardAIEnabled = value;
    }

    public int MinimumSpellsInDeck => minSpellsInDeck;

    /// <summary>After the tutorial, the level shown for an opponent is never lower than this.</summary>
    public int MinimumOpponentLevel => minimumOpponentLevel;

    public float ColorChangingSpeed => colorChangingSpeed;

    public bool AllowsDuplicates(int ownedCards) => ownedCards >= NumUniqueCardsForMaxSlot;

    public int DeckSlots(int ownedCards) => AllowsDuplicates(ownedCards) ? FullDeckSlots : StartDeckSlots;

    public Color ClassColor(UpgradeCurrencyClass upgradeClass) => upgradeClass switch
    {
        UpgradeCurrencyClass.Void => VoidColor,
        UpgradeCurrencyClass.Arcana => ArcanaColor,
        _ => RealmColor,
    };
}
