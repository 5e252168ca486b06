/*
 * Decides whether an event matters to a quest. Quest creates a handler for one event type and
 * narrows it by chaining If and IfUnitMask, which add conditions through Ask. IsTriggeredBy then
 * tests an event against them, while the caller applies the strategy.
 */
using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>Describes the events that advance or reset a quest.</summary>
public sealed class QuestEventHandler(UserEventType type, EventApplicationStrategy strategy)
{
    public UserEventType Type => type;

    public EventApplicationStrategy Strategy => strategy;

    public List<ParameterCondition> Conditions { get; } = [];

    /// <summary>
    /// Booleans and integers always add a condition, because false and 0 are real values here: a
    /// losing streak is broken by BattleWon being false.
    /// </summary>
    public QuestEventHandler If(ParameterKey key, bool value) => Ask(true, key, value);

    public QuestEventHandler If(ParameterKey key, int value) => Ask(true, key, value);

    // A filter that is not set adds no condition.
    public QuestEventHandler If(ParameterKey key, WizardType value) => Ask(value != 0, key, value);

    public QuestEventHandler If(ParameterKey key, UnitType value) => Ask(value != 0, key, value);

    public QuestEventHandler If(ParameterKey key, SpellType value) => Ask(value != 0, key, value);

    /// <summary>
    /// Each flag adds its own condition and all must hold, so OnlyMine together with OnlyEnemy can
    /// never match. An empty mask adds nothing.
    /// </summary>
    public QuestEventHandler IfUnitMask(UnitMask mask) =>
        Ask(mask.HasFlag(UnitMask.OnlyBuffed), ParameterKey.IsBuffedUnit, true)
        .Ask(mask.HasFlag(UnitMask.OnlyCharging), ParameterKey.IsUnitCharging, true)
        .Ask(mask.HasFlag(UnitMask.OnlyUndead), ParameterKey.IsUndead, true)
        .Ask(mask.HasFlag(UnitMask.OnlyMine), ParameterKey.IsEnemyUnit, false)
        .Ask(mask.HasFlag(UnitMask.OnlyEnemy), ParameterKey.IsEnemyUnit, true);

    /// <summary>
    /// All conditions must be met, and a parameter that the event lacks counts as a failure.
    /// Without conditions the event type alone decides.
    /// </summary>
    public bool IsTriggeredBy(in QuestEvent happened)
    {
        if (happened.EventType != type)
            return false;
        foreach (var condition in Conditions)
        {
            if (happened.Find(condition.Parameter.Key) is not { } given || !condition.FullfilledWith(given))
                return false;
        }
        return true;
    }

    /// <summary>
    /// Equality compares texts, so both sides must be converted to QuestValue in the same way.
    /// Returning the handler even when nothing is added keeps the chain going.
    /// </summary>
    private QuestEventHandler Ask(bool isAsked, ParameterKey key, QuestValue value)
    {
        if (isAsked)
            Conditions.Add(new QuestParameter(key, value).ToCondition(ParameterRelation.Equals));
        return this;
    }
}
