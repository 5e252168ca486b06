namespace Gloamcraft.Battle;

/// <summary>Pushes creeps back in the direction from which they came, including rooted ones.</summary>
public partial class TornadoSpell : Spell<TornadoSpellSettings>
{
    protected override void OnEveryAct(NFloat dT)
    {
        for (var i = 0; i < targets.Count; i++)
            targets[i].Position.x -= targets[i].ForwardX * Settings.Speed * dT;
    }
}

public partial class TornadoSpellSettings : SpellSettings
{
    /// <summary>In units per second.</summary>
    public NFloat Speed;

    protected override Spell? InstantiateSpell() => new TornadoSpell();
}
