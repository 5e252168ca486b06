using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Converts objects of the battle to their displayed positions.</summary>
public static class ViewExtensions
{
    /// <summary>The position on the ground, interpolated between the last two ticks.</summary>
    public static Vector3 InterpolatedPosition(this ViewableBattleObject battleObject) =>
        battleObject.InterpolatedPosition(ShownBattle.Current.Interpolation).ToWorldPosition(0);

    public static Vector3 GetWorldPosition(this ViewableBattleObject battleObject) =>
        battleObject.GetSceneObject()?.Transform.Position ?? battleObject.ViewPosition.ToWorldPosition(0);

    public static SceneObject? GetSceneObject(this ViewableBattleObject? battleObject) =>
        ShownBattle.Current.ViewController?.GetView(battleObject)?.SceneObject;

    public static float InterpolatedProgress(this Projectile projectile) =>
        projectile.InterpolatedProgress(ShownBattle.Current.Interpolation);

    public static float InterpolatedAttackProgress(this Creep creep) =>
        (float)creep.InterpolatedAttackProgress(ShownBattle.Current.Interpolation);
}
