namespace Gloamcraft.Battle;

/// <summary>Methods shared by the leaves that play unit cards.</summary>
public abstract partial class WizardBehaviour
{
    protected NFloat MaxDistance(CardInfo card, Lane lane) =>
        ((SpawnUnitSpellSettings)card.Settings!).MaxDistFromWizard(lane.Controller, Side, lane);

    protected NVector2 SummonPosition(CardInfo card, Lane lane, NFloat distance) =>
        MetaDeckCommon.GetBestPositionForCreep(card, lane, Side, distance);

    /// <summary>
    /// Plays the unit as far ahead as the card allows. With <paramref name="castOnManaTick"/> the cast waits for the next
    /// mana point, otherwise it fails when the card cannot be played now.
    /// </summary>
    protected Status SummonFarAhead(SpellType creepType, Lane? lane, bool castOnManaTick = false)
    {
        if (lane == null || FirstCard(creepType) is not { } card)
            return Status.Failure;
        var position = SummonPosition(card, lane, MaxDistance(card, lane));
        if (castOnManaTick)
        {
            WizardPlayer.ScheduleSpellCastingOnManaTick(card, position);
            return Status.Success;
        }
        if (!card.CanBePlayed)
            return Status.Failure;
        ScheduleSpellCasting(card, position);
        return Status.Success;
    }

    /// <summary>
    /// Plays the unit if there is enough mana. It succeeds even if there is not, so that the tree saves its mana for this
    /// card.
    /// </summary>
    protected Status SummonOrSave(CardInfo card, Lane lane, NFloat distance)
    {
        var position = SummonPosition(card, lane, distance);
        if (!card.AlreadyScheduled && card.CanBePlayed)
            ScheduleSpellCasting(card, position);
        return Status.Success;
    }

    /// <summary>Plays the first Wraith card that can be played now.</summary>
    protected Status PlayWraith(Lane? lane)
    {
        if (lane == null || MetaDeckCommon.GetCard(SpellType.SpawnUnit_Wraith, Owner) is not { } card)
            return Status.Failure;
        ScheduleSpellCasting(card, SummonPosition(card, lane, MaxDistance(card, lane)));
        return Status.Success;
    }
}
