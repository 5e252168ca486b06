namespace Gloamcraft.Battle.Tests;

internal static class Brains
{
    /// <summary>Returns a brain with a record for each card, like the game's own records.</summary>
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
