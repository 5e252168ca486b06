namespace Gloamcraft.Battle;

/// <summary>Lasts as long as its ground trail needs from the caster's wizard to the cast position.</summary>
public partial class EarthSpikesSpell : Spell<EarthSpikesSpellSettings>
{
    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        Duration = NVector2.Distance(CastPosition, MyWizardPosition) / Settings.GroundTrailSpeed;
    }
}

public partial class EarthSpikesSpellSettings : SpellSettings<EarthSpikesSpell>
{
    /// <summary>In units per second.</summary>
    public float GroundTrailSpeed = 2;
}
