using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows the part of a lane that the spell affects.</summary>
public sealed class CastAOESpellView : CastSpellView
{
    private SpellArea? ground;

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Claim(Spell!);
    }

    protected override void StartPrecastAnimation(Spell scheduled)
    {
        base.StartPrecastAnimation(scheduled);
        Claim(Spell!);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Leave();
    }

    private void Claim(Spell spell)
    {
        Leave();
        ground = new SpellArea(spell);
        ViewController?.Spread.Add(ground);
        Markers.SetSize(Marker, ground.Size.x, ground.Size.y);
    }

    private void Leave()
    {
        if (ground != null)
            ViewController?.Spread.Remove(ground);
    }
}
