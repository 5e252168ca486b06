using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>What one parameter of an event has to be.</summary>
public readonly record struct ParameterCondition(ParameterRelation Relation, QuestParameter Parameter)
{
    /// <summary>Equality is that of the texts; what is no number is neither less nor greater than anything.</summary>
    public bool FullfilledWith(QuestParameter given) => given.Key == Parameter.Key && Relation switch
    {
        ParameterRelation.Equals => given.Value.Text == Parameter.Value.Text,
        ParameterRelation.LessThan => given.Value.Number < Parameter.Value.Number,
        ParameterRelation.GreaterThan => given.Value.Number > Parameter.Value.Number,
        ParameterRelation.LessThanOrEquals => given.Value.Number <= Parameter.Value.Number,
        ParameterRelation.GreatherThanOrEquals => given.Value.Number >= Parameter.Value.Number,
        _ => false,
    };
}
