namespace Gloamcraft.Battle;

/// <summary>When it ends, all units around its position start a charge.</summary>
public partial class MassChargeSpell : Spell<MassChargeSpellSettings>
{
    protected override void OnDurationEnded()
    {
        base.OnDurationEnded();
        if (SettingsProvider.DefaultProvider.SpellSettingFor(SpellType.Divine_08_Charge, LevelInfo) is not { } charge)
            return;
        InvalidateTargets();
        for (var i = 0; i < targets.Count; i++)
        {
            targets[i].PutASpellOnMe(
                SpellType.Divine_08_Charge, charge.LevelInfo, Owner, charge.DurationSettings!.Duration, this);
        }
    }
}

public partial class MassChargeSpellSettings : SpellSettings<MassChargeSpell>;
