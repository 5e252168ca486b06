namespace Gloamcraft.BattleView;

/// <summary>The ground shakes when the spell ends.</summary>
public sealed class MeteorStrikeSpellView : SpellView
{
    private const float Shake = 0.2f;

    public override void Deactivate()
    {
        base.Deactivate();
        BattleCameraController.StartShake(Shake);
    }
}
