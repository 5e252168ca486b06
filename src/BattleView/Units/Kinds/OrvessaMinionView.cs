using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>Shows where her special move places a unit.</summary>
public sealed class OrvessaMinionView : MinionView
{
    [Authored(Required = true)] private SceneObject TeleportVFX;
    [Authored] private float TeleportVFXDuration = 0.6f;

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent is { Type: ViewEventType.SpecialMove, Data: Creep moved })
            VFXPool.Instance.Show(TeleportVFX, TeleportVFXDuration, moved.Position.ToWorldPosition(0));
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(TeleportVFX);
    }
}
