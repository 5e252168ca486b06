using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows a line across the field. It is rotated by 180° while the pointer is in the near half of the field.</summary>
public sealed class MassPushAwayCastSpellView : CastSpellView
{
    protected override void OnUpdate(Spell spell, float dT)
    {
        var aimed = spell.CastPosition.ToWorldPosition(0);
        Transform.Position = aimed with { z = 0 };
        Transform.Rotation = Quaternion.FromAngles(0, aimed.z < 0 ? 180 : 0, 0);
    }

    protected override void StartPrecastAnimation(Spell scheduled) => SceneObject.Destroy();
}
