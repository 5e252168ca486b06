namespace Gloamcraft.Battle;

/// <summary>
/// Marks the static method with which bots score a card. The method takes a <see cref="CardInLane"/>. For a unit card it
/// returns the unit's score in that lane as an <see cref="NFloat"/>, and the brain chooses the position. For any other card it
/// returns the possible plays as a list of <see cref="AIIdeaResponse"/>. Every peer computes these numbers, so the rounding
/// must not change: evaluate products from left to right.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WeighsAttribute(SpellType card) : Attribute
{
    public SpellType Card => card;
}
