using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>A condition on one parameter of an event.</summary>
public readonly record struct ParameterCondition(ParameterRelation Relation, QuestParameter Parameter)
{
    /// <summary>Equality compares the texts. For a value that is not a number, all other comparisons are false.</summary>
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
