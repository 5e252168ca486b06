namespace Gloamcraft.Battle;

/// <summary>Sends everyone around its place into a charge when it ends.</summary>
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
