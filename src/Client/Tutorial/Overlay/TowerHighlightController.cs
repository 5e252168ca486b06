using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Darkens the battle except for its four towers. It consists of two rows with openings and spacers, which follow the camera.
/// </summary>
public sealed class TowerHighlightController : Addon<NGroup>
{
    public const string TemplatePath = "UIPrefabs/Tutorial/TowersHighlight";

    private const float FadeSeconds = 0.3f, FarLift = 30, NearLift = 20;

    private static readonly Dimension FarSize = new(250), NearSize = new(300);
    private static TowerHighlightController? instance;

    [Authored(Required = true)] private NComponent topSpacer, middleSpacer;
    [Authored(Required = true)] private TowerHighlightControllerLine topLine, bottomLine;
    [Authored] private float targetAlpha = 0.65f;

    public static TowerHighlightController Show()
    {
        var shown = instance = instance.OrNull()
            ?? TutorialOverlay.Create<NGroup>(TemplatePath, TutorialOverlay.Depths.TutorialBackground - 1)
                .GetComponent<TowerHighlightController>()!;
        FullScreenAddon.AddTo(shown.MyComponent);
        shown.AddAnimation(alpha => shown.MyComponent.Alpha = alpha, EasingFunctions.Linear, 0, shown.targetAlpha, FadeSeconds);
        return shown;
    }

    public static void Hide()
    {
        instance.OrNull()?.SceneObject.Destroy();
        instance = null;
    }

    protected override void EngineUpdate()
    {
        if (BattleMaster.Instance.Simulator?.Controller is not { } battle
            || PlaceOf(battle.GetBottomTower(CreepOwner.LeftPlayer)) is not { } farLeft
            || PlaceOf(battle.GetBottomTower(CreepOwner.RightPlayer)) is not { } farRight
            || PlaceOf(battle.GetUpperTower(CreepOwner.LeftPlayer)) is not { } nearLeft
            || PlaceOf(battle.GetUpperTower(CreepOwner.RightPlayer)) is not { } nearRight)
        {
            return;
        }
        float far = FarSize, near = NearSize;
        topSpacer.Height = farLeft.y - FarLift - far / 2;
        topLine.Frame(farLeft.x, farRight.x, far);
        middleSpacer.Height = nearLeft.y - NearLift - (farLeft.y - FarLift) - (near + far) / 2;
        bottomLine.Frame(nearLeft.x, nearRight.x, near);
        MyComponent.ForceResize();
    }

    private static Vector2? PlaceOf(Creep? tower) =>
        tower == null ? null : BattleCameraController.Camera3D?.WorldToNScreen(tower.Position.ToWorldPosition(0));
}
