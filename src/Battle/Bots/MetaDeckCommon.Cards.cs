namespace Gloamcraft.Battle;

/// <summary>Chooses the card to play and the position of its unit in a lane.</summary>
public static partial class MetaDeckCommon
{
    /// <summary>The first card of that type that can be played now, or null.</summary>
    public static CardInfo? GetCard(SpellType spellType, WizardAgent owner) =>
        owner.WizardPlayer.CardsInHand.Cards.Find(card => card.SpellType == spellType && card.CanBePlayed);

    /// <summary>
    /// Ranged units are placed further back, so that the nearest enemy is just within their range. On the right side the
    /// distance points behind the wizard, and the summoning spell mirrors it.
    /// </summary>
    public static NVector2 GetBestPositionForCreep(CardInfo card, Lane lane, CreepOwner owner, NFloat maxDist)
    {
        var wizard = CurrentBattle.Controller.GetWizard(owner)!.Position;
        var enemies = lane.GetCreeps(CreepOwnerUtil.GetOpposite(owner))!;
        var pullBack = UtilThink.RangedCreepPlacementOffset(enemies, lane, card, owner, maxDist);
        var distance = MathNFloat.Max(NFloat.Zero, maxDist - pullBack);
        return new NVector2(wizard.x + distance, wizard.y + lane.Position);
    }

    /// <summary>A larger factor requires a shorter distance.</summary>
    public static List<Creep> GetCreepsCloseToCastle(List<Creep> creeps, CreepOwner owner, int closenessFactor)
    {
        var controller = CurrentBattle.Controller;
        var limit = controller.Grid.Width / closenessFactor;
        var wizardX = controller.GetWizard(owner)!.Position.x;
        return creeps.FindAll(creep => MathNFloat.Abs(wizardX - creep.Position.x) <= limit);
    }

    /// <summary>Buys a new card when the hand is empty.</summary>
    public static Sequence<WizardAgent> DrawNextCardSequence(WizardAgent Owner) =>
        new(new EmptyHandChecker(), new CastDrawNextCard(Owner.WizardPlayer.Deck.DrawNextCardSpellCard));
}
