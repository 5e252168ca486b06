using System.Runtime.CompilerServices;
using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>
/// An event that quests may count. Its parameters are stored in the struct itself, because battles create many events per
/// tick.
/// </summary>
public struct QuestEvent(UserEventType eventType, int quantity = 1)
{
    private ParameterList parameters;
    private int count;

    public readonly UserEventType EventType => eventType;

    /// <summary>The amount by which the event advances a quest.</summary>
    public readonly int Quantity => quantity;

    public static QuestEvent BattleFinished(bool hasWon, WizardType wizard, WizardType opponent) =>
        new QuestEvent(UserEventType.BattleFinished)
            .AddParameter(ParameterKey.BattleWon, hasWon)
            .AddParameter(ParameterKey.UserWizard, wizard)
            .AddParameter(ParameterKey.OpponentWizard, opponent);

    public static QuestEvent CharacterUnlocked(WizardType wizard) =>
        new QuestEvent(UserEventType.WizardUnlocked).AddParameter(ParameterKey.UserWizard, wizard);

    /// <summary>Returns a copy with one more parameter.</summary>
    public readonly QuestEvent AddParameter(ParameterKey key, QuestValue value)
    {
        var longer = this;
        longer.parameters[longer.count++] = new QuestParameter(key, value);
        return longer;
    }

    /// <summary>Adds the type of the unit and its properties as seen from the given side.</summary>
    public readonly QuestEvent AddUnit(Creep unit, CreepOwner side) => AddParameter(ParameterKey.UnitType, unit.Type)
        .AddParameter(ParameterKey.IsBuffedUnit, unit.IsBuffed)
        .AddParameter(ParameterKey.IsUndead, unit.Settings is { IsUndead: true })
        .AddParameter(ParameterKey.IsEnemyUnit, unit.Owner != side);

    public readonly QuestEvent AddSourceParameter(BaseBattleObject? source) => (source switch
    {
        Spell spell => AddParameter(ParameterKey.SourceSpellType, spell.SpellType),
        Creep unit => AddParameter(ParameterKey.SourceUnitType, unit.Type),
        _ => this,
    }).AddParameter(ParameterKey.IsSpellEffect, source is Spell);

    /// <summary>The first parameter with that key, or null.</summary>
    public readonly QuestParameter? Find(ParameterKey key)
    {
        for (var i = 0; i < count; i++)
        {
            if (parameters[i].Key == key)
                return parameters[i];
        }
        return null;
    }

    public readonly QuestProgress ToProto()
    {
        var progress = new QuestProgress { eventType = eventType.ToStringLookup(), progressIncrease = quantity };
        for (var i = 0; i < count; i++)
            progress.parameters.Add(parameters[i].ToProto());
        return progress;
    }

    public override readonly string ToString() => $"QuestEvent-{eventType}-{quantity}";

    [InlineArray(8)]
    private struct ParameterList
    {
        private QuestParameter first;
    }
}
