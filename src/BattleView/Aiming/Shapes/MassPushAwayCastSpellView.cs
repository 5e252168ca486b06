using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A line across the field, turned round while the pointer is in its near half.</summary>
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
