namespace Gloamcraft.Battle;

/// <summary>Which card to play, and where on a lane its unit goes.</summary>
public static partial class MetaDeckCommon
{
    /// <summary>The first of that type that can be played now.</summary>
    public static CardInfo? GetCard(SpellType spellType, WizardAgent owner) =>
        owner.WizardPlayer.CardsInHand.Cards.Find(card => card.SpellType == spellType && card.CanBePlayed);

    /// <summary>
    /// Ranged units stay back, so that the nearest enemy is just within their reach. For the right side the distance points
    /// behind the wizard; the summoning spell mirrors it.
    /// </summary>
    public static NVector2 GetBestPositionForCreep(CardInfo card, Lane lane, CreepOwner owner, NFloat maxDist)
    {
        var wizard = CurrentBattle.Controller.GetWizard(owner)!.Position;
        var enemies = lane.GetCreeps(CreepOwnerUtil.GetOpposite(owner))!;
        var pullBack = UtilThink.RangedCreepPlacementOffset(enemies, lane, card, owner, maxDist);
        var distance = MathNFloat.Max(NFloat.Zero, maxDist - pullBack);
        return new NVector2(wizard.x + distance, wizard.y + lane.Position);
    }

    /// <summary>The larger the factor, the nearer.</summary>
    public static List<Creep> GetCreepsCloseToCastle(List<Creep> creeps, CreepOwner owner, int closenessFactor)
    {
        var controller = CurrentBattle.Controller;
        var limit = controller.Grid.Width / closenessFactor;
        var wizardX = controller.GetWizard(owner)!.Position.x;
        return creeps.FindAll(creep => MathNFloat.Abs(wizardX - creep.Position.x) <= limit);
    }

    /// <summary>With an empty hand, pays for a new card.</summary>
    public static Sequence<WizardAgent> DrawNextCardSequence(WizardAgent Owner) =>
        new(new EmptyHandChecker(), new CastDrawNextCard(Owner.WizardPlayer.Deck.DrawNextCardSpellCard));
}
