using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>From an object of the battle to where it is seen.</summary>
public static class ViewExtensions
{
    /// <summary>On the ground, between the last two ticks.</summary>
    public static Vector3 InterpolatedPosition(this ViewableBattleObject battleObject) =>
        battleObject.InterpolatedPosition(BattleMaster.Shown.Interpolation).ToWorldPosition(0);

    public static Vector3 GetWorldPosition(this ViewableBattleObject battleObject) =>
        battleObject.GetSceneObject()?.Transform.Position ?? battleObject.ViewPosition.ToWorldPosition(0);

    public static SceneObject? GetSceneObject(this ViewableBattleObject? battleObject) =>
        BattleMaster.Shown.ViewController?.GetView(battleObject)?.SceneObject;

    public static float InterpolatedProgress(this Projectile projectile) =>
        projectile.InterpolatedProgress(BattleMaster.Shown.Interpolation);

    public static float InterpolatedAttackProgress(this Creep creep) =>
        (float)creep.InterpolatedAttackProgress(BattleMaster.Shown.Interpolation);
}
