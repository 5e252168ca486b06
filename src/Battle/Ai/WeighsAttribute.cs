namespace Gloamcraft.Battle;

/// <summary>
/// Marks how bots weigh a card: a static method that takes a <see cref="CardInLane"/>. For a unit card it returns an
/// <see cref="NFloat"/>, how good the unit is in this lane; the brain finds the place. Otherwise it returns a list of
/// <see cref="AIIdeaResponse"/>, the card's plays. Every peer computes these numbers, so the rounding is part of them: products
/// run from left to right.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WeighsAttribute(SpellType card) : Attribute
{
    public SpellType Card => card;
}
