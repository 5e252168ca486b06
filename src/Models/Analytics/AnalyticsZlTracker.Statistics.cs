using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

// Battle events that are sent as typed messages. Times and ids are truncated to 32 bits.
public abstract partial class AnalyticsZlTracker
{
    private const int WizardTargetId = 3;

    private static readonly SerializationStrategyZL Serializator = new();

    /// <summary>Distinguishes the two defence towers of a side.</summary>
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

    /// <summary>Reports the total damage from one source to one target.</summary>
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

    /// <param name="source">What gave or used the mana.</param>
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

    /// <summary>Reports the total healing from one source to one target.</summary>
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

    /// <summary>
    /// Reports damage to a tower. The server's statistics expect the tower's number to be derived from the attacker's lane.
    /// </summary>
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

    /// <summary>Reports that a charge has reached its target or was interrupted by a spell.</summary>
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
        {
            hit.x = (float)attacker.Position.x;
            hit.y = (float)attacker.Position.y;
        }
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
