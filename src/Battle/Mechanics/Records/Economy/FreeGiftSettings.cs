namespace Gloamcraft.Battle;

/// <summary>Probabilities and timers of the free gift.</summary>
public partial class FreeGiftSettings : SerializableSettings
{
    public enum GemPackSize
    {
        Small = 1,
        Medium = 2,
        Large = 3,
    }

    public float ProbabilityToGetCard = 0.7f;
    public float ProbabilityToGetGold = 0.2f;
    public float ProbabilityToGetGems = 0.1f;
    public int RestockIntervalMinutes = 240;
    public float NumberOfCardCopiesLevelModifierCommon = 1;
    public float NumberOfCardCopiesLevelModifierRare = 0.1f;
    public float NumberOfCardCopiesLevelModifierEpic = 0.01f;
    public float GoldLevelModifier = 10;
    public GemPackSize RiggedFirstGiftPackSize = GemPackSize.Large;
    public float SmallGemPackProbability = 0.7f;
    public int SmallGemPackQuantity = 2;
    public float MediumGemPackProbability = 0.25f;
    public int MediumGemPackQuantity = 10;
    public float LargeGemPackProbability = 0.05f;
    public int LargeGemPackQuantity = 50;

    /// <summary>The maximum number of unclaimed gifts.</summary>
    public int MaxStacked = 2;

    public int RemainingTimerOnUnlockSeconds = 180;

    /// <summary>In milliseconds.</summary>
    public long RestockInterval => (long)RestockIntervalMinutes * TimeUtils.MilisecondsInMinute;

    /// <summary>
    /// The number of gifts available now. <paramref name="restock"/> is the time at which the first of them becomes
    /// available.
    /// </summary>
    public int NumStacked(long restock, long now) =>
        now < restock ? 0 : (int)Math.Min((now - restock) / RestockInterval + 1, MaxStacked);
}
