namespace Gloamcraft.BattleView;

/// <summary>The gate tells the score: with its wizard's health it cracks, smokes, burns and crumbles.</summary>
public sealed class GateDamage : Component
{
    private const float CollapseSeconds = 2.2f, CollapseShake = 0.06f;

    /// <summary>Each building and each fire is seen from its share of health down to the next one's.</summary>
    [Authored] private List<GateStage> buildings = [];

    [Authored] private List<GateStage> fires = [];

    /// <summary>When a part of it comes down.</summary>
    [Authored] private SceneObject? collapse;

    private int shown;

    /// <summary>Without a collapse: so it stood when one came.</summary>
    /// <param name="nearEnd">1 or -1: the end that is nearer to the camera falls first.</param>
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

    /// <summary>The last one that begins at this health or above it; -1 while none has begun.</summary>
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
    /// <summary>The share of health.</summary>
    public float From = 1;

    [Authored(Required = true)] public SceneObject Part;

    /// <summary>Its ends differ.</summary>
    public bool IsLopsided = true;
}
