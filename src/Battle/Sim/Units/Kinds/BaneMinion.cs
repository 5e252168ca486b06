namespace Gloamcraft.Battle;

/// <summary>
/// Increases the cost of its own side's unit cards while it is alive, unless it was created by a transmutation.
/// </summary>
public partial class BaneMinion : Minion, IModifyCardCost
{
    public new BaneMinionSettings? Settings => settings as BaneMinionSettings;

    public int CardCostModifier(CardInfo card)
    {
        if (Parent != null && Parent is not SpawnUnitSpell)
            return 0;
        return card.Settings is SpawnUnitSpellSettings ? Settings?.ManaCostIncrement ?? 0 : 0;
    }

    public int PredictedCardCostModifier(CardInfo card, List<SpellAction> scheduledActions) => CardCostModifier(card);

    public int MaxCardLevel(CardInfo card) => card.LevelInfo.Level;
}
