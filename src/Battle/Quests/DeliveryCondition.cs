/*
 * Pairs a condition type with the parameters that a player has to meet; Quest builds these
 * conditions in GenerateConditions.
 */
using Gloamcraft.Protocol;

namespace Gloamcraft.Battle;

/// <summary>Tells the server which players can get a quest.</summary>
public sealed class DeliveryCondition(DeliveryConditionType type)
{
    public DeliveryConditionType Type => type;

    public List<QuestParameter> Parameters { get; } = [];

    /// <summary>
    /// Find returns a default struct for a missing key, so the result then has a null Text instead
    /// of an exception.
    /// </summary>
    public QuestValue this[ParameterKey key] => Parameters.Find(parameter => parameter.Key == key).Value;

    public DeliveryCondition AddParameter(ParameterKey key, QuestValue value)
    {
        Parameters.Add(new QuestParameter(key, value));
        return this;
    }
}
