namespace Gloamcraft.BattleView;

/// <summary>Shakes the camera when the spell ends.</summary>
public sealed class MeteorStrikeSpellView : SpellView
{
    private const float Shake = 0.2f;

    public override void Deactivate()
    {
        base.Deactivate();
        BattleCameraController.StartShake(Shake);
    }
}
