namespace Gloamcraft.Battle;

/// <summary>Questions about the cards in a bot's hand.</summary>
public static partial class UtilThink
{
    /// <summary>Strong units for which a bot does not save a Preparation card.</summary>
    public static readonly List<UnitType> NotToPlayUnits =
        [UnitType.Necromancer, UnitType.Magic, UnitType.HellFiend, UnitType.Vampir];

    private static readonly Predicate<CardInfo> IsPreparation = static card => card.SpellType == SpellType.Preparation;

    /// <summary>Unit cards are recognised by the name of their type.</summary>
    public static bool IsUnitCard(CardInfo card) =>
        SpellTypeLookup.ToStringLookup(card.SpellType).Contains("Spawn", StringComparison.Ordinal);

    /// <summary>How far back a ranged unit is placed so that the nearest enemy stands at its attack range.</summary>
    public static NFloat RangedCreepPlacementOffset(
        List<Creep> enemyCreepsOnLane, Lane lane, CardInfo card, CreepOwner Owner, NFloat maxDist)
    {
        if (enemyCreepsOnLane.Count == 0)
            return NFloat.Zero;
        var attack = UnitTypeLookup.Settings(card.UnitToSpawn)!.AttackSettings!;
        if (attack.IsMelee)
            return NFloat.Zero;
        var range = (NFloat)attack.AttackRange * SettingsProvider.DefaultProvider.GeneralBattleSettings!.RangedAttackMultiplier;
        var wizard = CurrentBattle.Controller.GetWizard(Owner)!.Position;
        var start = new NVector2(wizard.x + maxDist, wizard.y + lane.Position);
        var near = FindAllCreepsInRadiusOfArrows(enemyCreepsOnLane, range, start);
        return near.Count == 0 ? NFloat.Zero : range - FindMinDistance(near, start);
    }

    /// <summary>
    /// True when the hand holds a unit that is too expensive now but affordable after one Preparation, or after two if the
    /// hand has them.
    /// </summary>
    public static bool IsPreparationUseful(WizardPlayer wizard)
    {
        var cards = wizard.CardsInHand.Cards;
        for (var i = 0; i < cards.Count; i++)
        {
            if (!IsUnitCard(cards[i]))
                continue;
            var cost = cards[i].ManaCost;
            if (cost <= wizard.MaxMana || cost == 3 || NotToPlayUnits.Contains(cards[i].UnitToSpawn))
                continue;
            if (MoreThanOnePreparation(wizard) || cost <= wizard.MaxMana + 4)
                return true;
        }
        return false;
    }

    public static bool MoreThanOnePreparation(WizardPlayer wizard) => wizard.CardsInHand.Cards.FindAll(IsPreparation).Count > 1;
}
