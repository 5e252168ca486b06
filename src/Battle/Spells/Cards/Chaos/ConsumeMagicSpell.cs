namespace Gloamcraft.Battle;

/// <summary>Hits enemies one additional time for each buff on them.</summary>
public partial class ConsumeMagicSpell : Spell<ConsumeMagicSpellSettings>
{
    public override NFloat CalculatePrimaryDamageToCreep(Creep creep) => creep.Owner == Owner
        ? NFloat.Zero
        : base.CalculatePrimaryDamageToCreep(creep) * (NumberOfBuffs(creep) + 1);

    /// <summary>Counts the buffs of both sides.</summary>
    public static int NumberOfBuffs(Creep creep)
    {
        var count = 0;
        for (var i = 0; i < creep.ActiveSpells.Count; i++)
        {
            if (creep.ActiveSpells[i].Settings!.IsBuffSpell)
                count++;
        }

        return count;
    }
}

public partial class ConsumeMagicSpellSettings : SpellSettings<ConsumeMagicSpell>;
