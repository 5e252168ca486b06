using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

// The events of a battle that travel as a message of their own. Times and ids are cut to 32 bits.
public abstract partial class AnalyticsZlTracker
{
    private const int WizardTargetId = 3;

    private static readonly SerializationStrategyZL Serializator = new();

    /// <summary>Tells the two defence towers of a side apart.</summary>
    public static int GetTowerPositionId(NVector2 position) => position.y < NFloat.Zero ? 1 : 2;

    public static void UnitSpawned(BattleTracker battle, Creep unit)
    {
        if (!TracksBattle)
            return;
        TrackPayload(8001, new UnitSpawnedEvent
        {
            battle_id = battle.BattleId,
            battle_time = (int)battle.BattleTime,
            owner_id = battle.GetUserId(unit),
            unit_id = (int)unit.InstanceId,
            unitType = (int)unit.Type,
            x = (float)unit.Position.x,
            y = (float)unit.Position.y,
            spell_type = (int)(unit.ParentSpell?.SpellType ?? 0),
        });
    }

    public static void UnitDied(BattleTracker battle, Creep unit)
    {
        if (!TracksBattle)
            return;
        TrackPayload(8002, new UnitDiedEvent
        {
            battle_id = battle.BattleId,
            battle_time = (int)battle.BattleTime,
            owner_id = battle.GetUserId(unit),
            unit_id = (int)unit.InstanceId,
            unitType = (int)unit.Type,
            x = (float)unit.Position.x,
            y = (float)unit.Position.y,
        });
    }

    /// <summary>All that one source has dealt to one target.</summary>
    public static void Damage(DamageOrHealingEvent sum, BattleTracker battle)
    {
        if (!TracksBattle)
            return;
        var spell = sum.SourceOfDamage as Spell;
        TrackPayload(8003, new DamageDealtEvent
        {
            battle_id = battle.BattleId,
            battle_time = (int)sum.BattleTime,
            owner_id = battle.GetUserId(sum.SourceOfDamage),
            unit_id = (int)sum.SourceOfDamage.InstanceId,
            x = (float)sum.TargetPosition.x,
            y = (float)sum.TargetPosition.y,
            damage = (float)sum.DamageOrHealing,
            health_left = (float)sum.TargetHealth,
            spell_type = (int)(spell?.SpellType ?? 0),
            spell_cast_time = (int)(spell?.CastTimeMillis ?? 0),
            spell_id = (int)(spell?.InstanceId ?? 0),
        });
    }

    /// <param name="source">Where the mana came from, or went.</param>
    public static void ManaFlow(BattleTracker battle, int manaAmount, string source)
    {
        if (!TracksBattle)
            return;
        TrackPayload(8004, new ManaFlowEvent
        {
            battle_id = battle.BattleId,
            battle_time = (int)battle.BattleTime,
            mana_amount = manaAmount,
            source = source,
        });
    }

    /// <summary>All that one source has healed of one target.</summary>
    public static void Healing(DamageOrHealingEvent sum, BattleTracker battle)
    {
        if (!TracksBattle)
            return;
        var spell = sum.SourceOfDamage as Spell;
        TrackPayload(8006, new HealingDoneEvent
        {
            battle_id = battle.BattleId,
            battle_time = (int)sum.BattleTime,
            owner_id = battle.GetUserId(sum.SourceOfDamage),
            unit_id = (int)sum.SourceOfDamage.InstanceId,
            x = (float)sum.TargetPosition.x,
            y = (float)sum.TargetPosition.y,
            healing = (float)sum.DamageOrHealing,
            health_left = (float)sum.TargetHealth,
            spell = (int)(spell?.SpellType ?? 0),
            spell_cast_time = (int)(spell?.CastTimeMillis ?? 0),
        });
    }

    public static void DamageWizard(BattleTracker battle, BaseBattleObject? source, Creep wizard, NFloat damage)
    {
        if (TracksBattle)
            TrackPayload(8009, Hit(battle, source, wizard, damage, (int)(source?.InstanceId ?? 0)));
    }

    /// <summary>The server's statistics take the tower's number from the attacker's lane.</summary>
    public static void DamageTower(BattleTracker battle, BaseBattleObject? source, Creep tower, NFloat damage)
    {
        if (!TracksBattle)
            return;
        var number = source is ViewableBattleObject attacker ? GetTowerPositionId(attacker.Position) : 0;
        TrackPayload(8011, Hit(battle, source, tower, damage, number));
    }

    public static void WizardHealthLeft(BattleTracker battle, long ownerUserId, Creep? wizard)
    {
        if (TracksBattle && wizard != null)
            TrackPayload(8010, HealthLeft(battle, ownerUserId, wizard, (int)wizard.InstanceId));
    }

    public static void WizardTowerHealthLeft(BattleTracker battle, long ownerUserId, Creep? tower)
    {
        if (TracksBattle && tower != null)
            TrackPayload(8012, HealthLeft(battle, ownerUserId, tower, GetTowerPositionId(tower.Position)));
    }

    /// <summary>A charge has reached its target, or a spell has cut it short.</summary>
    public static void UnitChargeFinished(BattleTracker battle, Creep unit, Creep? target, float damage, Spell? interruptedBy)
    {
        if (!TracksBattle)
            return;
        var charge = new UnitChargeEvent
        {
            battle_id = battle.BattleId,
            battle_time = (int)battle.BattleTime,
            owner_id = battle.GetUserId(unit),
            unit_id = (int)unit.InstanceId,
            x = (float)unit.Position.x,
            y = (float)unit.Position.y,
        };
        if (target != null)
        {
            charge.success = true;
            charge.damage = damage;
            charge.target_id = target switch
            {
                WizardCreep => WizardTargetId,
                WizardDefenseTowerCreep => GetTowerPositionId(target.Position),
                _ => 0,
            };
        }
        else if (interruptedBy != null)
        {
            charge.interruptSpellCastTime = (int)interruptedBy.CastTimeMillis;
            charge.interruptSpellId = (int)interruptedBy.InstanceId;
            charge.casterLoginId = battle.GetUserId(interruptedBy);
        }
        TrackPayload(8014, charge);
    }

    private static DamageDealtEvent Hit(BattleTracker battle, BaseBattleObject? source, Creep target, NFloat damage, int unitId)
    {
        var hit = HealthLeft(battle, battle.GetUserId(target), target, unitId);
        hit.damage = (float)damage;
        if (source is ViewableBattleObject attacker)
            (hit.x, hit.y) = ((float)attacker.Position.x, (float)attacker.Position.y);
        return hit;
    }

    private static DamageDealtEvent HealthLeft(BattleTracker battle, long ownerUserId, Creep unit, int unitId) => new()
    {
        battle_id = battle.BattleId,
        battle_time = (int)battle.BattleTime,
        owner_id = ownerUserId,
        unit_id = unitId,
        health_left = (float)unit.CurrentHealthPercent,
    };

    private static void TrackPayload(int eventId, object payload) =>
        Track(eventId, GameEventType, Serializator.Serialize(payload));
}
