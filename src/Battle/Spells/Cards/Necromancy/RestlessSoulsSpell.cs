namespace Gloamcraft.Battle;

/// <summary>Swirls creeps around its centre and draws them in.</summary>
public partial class RestlessSoulsSpell : Spell<RestlessSoulsSpellSettings>
{
    protected override void OnEveryAct(NFloat dT)
    {
        NFloat turn = -(NFloat)Settings.RadialSpeed * dT, pull = (NFloat)Settings.SpeedTowardCenter * dT;
        for (var i = 0; i < targets.Count; i++)
        {
            var creep = targets[i];
            if (creep.IsRooted)
                continue;
            var offset = (creep.Position - CastPosition).Rotate(turn);
            creep.Position = NVector2.MoveTowards(CastPosition + offset, CastPosition, pull);
        }
    }
}

public partial class RestlessSoulsSpellSettings : SpellSettings<RestlessSoulsSpell>
{
    /// <summary>Degrees per second.</summary>
    public float RadialSpeed;

    /// <summary>Units per second.</summary>
    public float SpeedTowardCenter;
}
