namespace Gloamcraft.BattleView;

/// <summary>Shows the health of the wizard on the gate, which cracks, smokes, burns and collapses in stages.</summary>
public sealed class GateDamage : Component
{
    private const float CollapseSeconds = 2.2f, CollapseShake = 0.06f;

    /// <summary>Each object is visible from its health share down to that of the next one.</summary>
    [Authored] private List<GateStage> buildings = [];

    [Authored] private List<GateStage> fires = [];

    /// <summary>The effect shown when a part of the gate collapses.</summary>
    [Authored] private SceneObject? collapse;

    private int shown;

    /// <summary>Sets the initial state without showing a collapse.</summary>
    /// <param name="nearEnd">1 or -1: the end of the gate that is nearer to the camera. It collapses first.</param>
    public void Begin(float health, int nearEnd)
    {
        foreach (var stage in buildings)
            Mirror(stage, nearEnd);
        foreach (var stage in fires)
            Mirror(stage, nearEnd);
        shown = StageOf(buildings, health);
        Show(buildings, shown);
        Show(fires, StageOf(fires, health));
    }

    public void Update(float health)
    {
        Show(fires, StageOf(fires, health));
        var stage = StageOf(buildings, health);
        if (stage == shown)
            return;
        if (stage > shown)
        {
            VFXPool.Instance.Show(collapse, CollapseSeconds, Transform.Position, Transform.Rotation);
            BattleCameraController.StartShake(CollapseShake);
        }

        shown = stage;
        Show(buildings, stage);
    }

    public void Preload(BattleResourcesLoader loader) => loader.LoadVfx(collapse);

    /// <summary>The index of the last stage that starts at this health or above, or -1 if there is none.</summary>
    private static int StageOf(List<GateStage> stages, float health)
    {
        var stage = stages.Count - 1;
        while (stage >= 0 && health > stages[stage].From)
            stage--;
        return stage;
    }

    private static void Show(List<GateStage> stages, int current)
    {
        for (var i = 0; i < stages.Count; i++)
            stages[i].Part.Active = i == current;
    }

    private static void Mirror(GateStage stage, int nearEnd)
    {
        if (stage.IsLopsided)
            stage.Part.Transform.LocalScale = new Vector3(nearEnd, 1, 1);
    }
}

public sealed class GateStage
{
    /// <summary>The health share from which this stage is visible.</summary>
    public float From = 1;

    [Authored(Required = true)] public SceneObject Part;

    /// <summary>True if the two ends of the object differ.</summary>
    public bool IsLopsided = true;
}
