using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A flash before the camera, in the colour of the side that prepares.</summary>
public sealed class PreparationSpellView : SpellView
{
    [Authored(Required = true)] private SceneObject redEffect = null!, blueEffect = null!;

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(redEffect);
        loader.LoadVfx(blueEffect);
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        // After the computer's sleep, a card's page may cast it between two of its rounds, when nobody looks.
        if (BattleCameraController.Camera3D is not { Transform: var camera })
            return;
        var template = CreepOwnerUtil.IsControlledByUser(Owner) ? blueEffect : redEffect;
        var flash = InstantiateViewEffect(template, DeactivationDelay, camera.Position).Transform;
        flash.SetParent(camera);
        (flash.LocalPosition, flash.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        // The camera's rig is stretched to its distance.
        flash.LocalScale = new Vector3(1 / camera.Scale.x, 1 / camera.Scale.y, 1 / camera.Scale.z);
    }
}
