namespace Gloamcraft.Battle;

/// <summary>Moves creeps in circles around its centre and pulls them inwards.</summary>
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
    /// <summary>In degrees per second.</summary>
    public float RadialSpeed;

    /// <summary>In units per second.</summary>
    public float SpeedTowardCenter;
}
