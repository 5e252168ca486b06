using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A flash in front of the camera in the colour of the caster's side.</summary>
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
        // There is no camera if the computer was suspended and the spell is cast between two rounds of a card's information
        // page.
        if (BattleCameraController.Camera3D is not { Transform: var camera })
            return;
        var template = CreepOwnerUtil.IsControlledByUser(Owner) ? blueEffect : redEffect;
        var flash = InstantiateViewEffect(template, DeactivationDelay, camera.Position).Transform;
        flash.SetParent(camera);
        flash.LocalPosition = Vector3.Zero;
        flash.LocalRotation = Quaternion.Identity;
        // The scale of the camera object must be compensated here.
        flash.LocalScale = new Vector3(1 / camera.Scale.x, 1 / camera.Scale.y, 1 / camera.Scale.z);
    }
}
