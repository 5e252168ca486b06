namespace Gloamcraft.Battle;

/// <summary>What the leaves that play unit cards share.</summary>
public abstract partial class WizardBehaviour
{
    protected NFloat MaxDistance(CardInfo card, Lane lane) =>
        ((SpawnUnitSpellSettings)card.Settings!).MaxDistFromWizard(lane.Controller, Side, lane);

    protected NVector2 SummonPosition(CardInfo card, Lane lane, NFloat distance) =>
        MetaDeckCommon.GetBestPositionForCreep(card, lane, Side, distance);

    /// <summary>As far ahead as the card allows, now or not at all.</summary>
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

    /// <summary>Succeeds also while the mana is missing: so the tree saves it for this card.</summary>
    protected Status SummonOrSave(CardInfo card, Lane lane, NFloat distance)
    {
        var position = SummonPosition(card, lane, distance);
        if (!card.AlreadyScheduled && card.CanBePlayed)
            ScheduleSpellCasting(card, position);
        return Status.Success;
    }

    /// <summary>The first Wraith that can be played now.</summary>
    protected Status PlayWraith(Lane? lane)
    {
        if (lane == null || MetaDeckCommon.GetCard(SpellType.SpawnUnit_Wraith, Owner) is not { } card)
            return Status.Failure;
        ScheduleSpellCasting(card, SummonPosition(card, lane, MaxDistance(card, lane)));
        return Status.Success;
    }
}
