namespace Gloamcraft.Battle.Tests;

internal static class Brains
{
    /// <summary>A brain with a record for each card, as the game's files give it.</summary>
    public static BrainMechanicsSettings Complete()
    {
        var brain = new BrainMechanicsSettings();
        foreach (var field in typeof(BrainMechanicsSettings).GetFields())
        {
            if (typeof(SpellBrainSettings).IsAssignableFrom(field.FieldType))
                field.SetValue(brain, Activator.CreateInstance(field.FieldType));
        }

        return brain;
    }
}
