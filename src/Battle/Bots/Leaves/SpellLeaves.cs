namespace Gloamcraft.Battle;

/// <summary>Casts Rage on a lane with a Wraith or with very high attack damage.</summary>
public class PlayRageBehaviour : WizardBehaviour
{
    private static readonly NFloat GreatDamage = 2000;

    protected override Status Update()
    {
        var lane = Lanes.Find(lane =>
        {
            var friendly = MetaDeckCommon.GetCreepsCloseToCastle(OwnCreeps(lane), EnemySide, 1);
            return Has(friendly, UnitType.Wraith) || UtilThink.GetTotalDamage(friendly) > GreatDamage;
        });
        if (lane == null || MetaDeckCommon.GetCard(SpellType.Spell_Rage, Owner) is not { } card)
            return Status.Failure;
        ScheduleSpellCasting(card, LaneCastPosition(lane));
        return Status.Success;
    }
}

public class PlaySpellOnLaneWithFriendlyCreepBehaviour(SpellType spellType, UnitType unitType, bool considerClosetoCastleCreeps)
    : WizardBehaviour
{
    protected override Status Update()
    {
        var lane = Lanes.Find(lane => Has(
            considerClosetoCastleCreeps
                ? MetaDeckCommon.GetCreepsCloseToCastle(OwnCreeps(lane), EnemySide, 1)
                : OwnCreeps(lane), unitType));
        if (lane == null || MetaDeckCommon.GetCard(spellType, Owner) is not { } card)
            return Status.Failure;
        ScheduleSpellCasting(card, LaneCastPosition(lane));
        return Status.Success;
    }
}

/// <summary>Casts Lightning on the first enemy whose card cost at least 6 mana.</summary>
public class LightningValueCast(List<Lane> targetLanes) : WizardBehaviour
{
    private static readonly NFloat Valuable = 6;

    protected override Status Update()
    {
        if (targetLanes.Count == 0 || MetaDeckCommon.GetCard(SpellType.Lightning, Owner) is not { } card)
            return Status.Failure;
        foreach (var lane in targetLanes)
        {
            if (EnemyCreeps(lane).Find(static creep => UtilThink.CreepPowerLevel(creep) >= Valuable) is not { } target)
                continue;
            ScheduleSpellCasting(card, target.Position);
            return Status.Success;
        }
        return Status.Failure;
    }
}

/// <summary>Casts Lava Rift on skeletons that an enemy Necromancer created.</summary>
public class PlayLavaRiftToDestroyNecroSkeletons : WizardBehaviour
{
    protected override Status Update()
    {
        if (FirstCard(SpellType.LavaRift) is not { CanBePlayed: true } card)
            return Status.Failure;
        foreach (var lane in Lanes)
        {
            if (EnemyCreeps(lane).Find(static creep =>
                creep.ParentSpell?.SpellType == SpellType.SpawnUnit_Necromancer) is not { } target)
            {
                continue;
            }

            ScheduleSpellCasting(card, target.Position);
            return Status.Success;
        }
        return Status.Failure;
    }
}

public class PlayPreparationBehaviour : WizardBehaviour
{
    protected override Status Update()
    {
        if (FirstCard(SpellType.Preparation) is not { CanBePlayed: true } card || !UtilThink.IsPreparationUseful(WizardPlayer))
            return Status.Failure;
        ScheduleSpellCasting(card, NVector2.zero);
        return Status.Success;
    }
}

/// <summary>Casts a spell on the first lane that an earlier query found.</summary>
public class CastSpellOnTargetLaneBehaviour(List<Lane> targetLane, SpellType spell) : WizardBehaviour
{
    protected override Status Update()
    {
        if (targetLane.Count == 0 || FirstCard(spell) is not { CanBePlayed: true } card)
            return Status.Failure;
        ScheduleSpellCasting(card, LaneCastPosition(targetLane[0]));
        return Status.Success;
    }
}

public class CastSpellBehaviour(SpellType spell) : WizardBehaviour
{
    protected override Status Update()
    {
        if (FirstCard(spell) is not { CanBePlayed: true } card)
            return Status.Failure;
        ScheduleSpellCasting(card, NVector2.zero);
        return Status.Success;
    }
}

/// <summary>Discards a card. The recycle bin spell reads the card's index in the deck from the cast position.</summary>
public class RecycleSpellBehaviour(List<SpellType> spellsToRecycle) : WizardBehaviour
{
    protected override Status Update()
    {
        if (Hand.Find(card => spellsToRecycle.Contains(card.SpellType)) is not { } card)
            return Status.Failure;
        var deck = CurrentBattle.Simulator!.GetWizardPlayer(Side)!.Deck;
        WizardPlayer.ScheduleSpellCasting(deck.RecycleBinCard, new NVector2(deck.GetCardIndex(card), NFloat.Zero));
        return Status.Success;
    }
}

/// <summary>Discards the cards that were scheduled for the next mana point.</summary>
public class ClearScheduledManaTickSpells : WizardBehaviour
{
    protected override Status Update()
    {
        WizardPlayer.AIManaTickSpellCastingPool.Clear();
        return Status.Success;
    }
}

public class CastDrawNextCard(CardInfo? spell) : WizardBehaviour
{
    protected override Status Update()
    {
        if (spell is not { CanBePlayed: true })
            return Status.Failure;
        ScheduleSpellCasting(spell, NVector2.zero);
        return Status.Success;
    }
}
