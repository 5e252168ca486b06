/*
 * Produces a single idea without position or lane, whose score depends on whether the wizard could
 * make use of the card now.
 */
namespace Gloamcraft.Battle;

/// <summary>This card affects the whole battle and has no target.</summary>
public static class PreparationSpellThink
{
    [Weighs(SpellType.Preparation)]
    internal static List<AIIdeaResponse> Think(CardInLane at) => Think(at.Card, at.Settings, at.Player);

    public static List<AIIdeaResponse> Think(CardInfo card, BrainMechanicsSettings aiSettings, WizardPlayer wizard) =>
        [new AIIdeaResponse(card, NVector2.zero, null, PreparationUtility.CalculateScore(aiSettings, wizard))];
}

public static class PreparationUtility
{
    /// <summary>
    /// Reaching this amount makes the card count as useful even if IsPreparationUseful says no.
    /// </summary>
    private const int PlentyOfMana = 10;

    public static NFloat CalculateScore(BrainMechanicsSettings aiSettings, WizardPlayer wizard)
    {
        var s = aiSettings.Preparation!;
        // The factor is either 1 or 0, with nothing between.
        NFloat useful = UtilThink.IsPreparationUseful(wizard) || wizard.Mana >= PlentyOfMana ? 1 : 0;
        return s.GeneralParam * (s.IsPreparationUsefulParam1 + s.IsPreparationUsefulParam2 * useful);
    }
}

public partial class PreparationBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// With these defaults the score is GeneralParam when the card is useful and 0 when it is not.
    /// Raising Param1 would give a useless card a score above 0.
    /// </summary>
    public NFloat IsPreparationUsefulParam1 = 0, IsPreparationUsefulParam2 = 1;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 44)] public PreparationBrainSettings? Preparation;
}
