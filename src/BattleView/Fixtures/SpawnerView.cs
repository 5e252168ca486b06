using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A circle on the ground with the symbol of a unit. It fills up until the next unit appears.</summary>
public sealed class SpawnerView : BattleObjectView, ICheckedContent
{
    private const float PlaceEffectDuration = 1.1f;
    private const string Go = "Go";

    [Authored(Required = true)] private SceneObject BluePlaceEffect, RedPlaceEffect;
    [Authored(Required = true)] private SceneObject LeftRanged, LeftMelee, RightRanged, RightMelee;

    /// <summary>Their state machines receive the trigger "Go" shortly before each unit appears.</summary>
    [Authored(Required = true)] private SceneObject LeftSpawnAnimation, RightSpawnAnimation;

    [Authored(Required = true)] private Renderer spawnerRenderer;

    /// <summary>Maps the age of the spawner to its alpha value, until <see cref="fadeInEnd"/>.</summary>
    [Authored] private AnimationCurve fadeInAnimation = AnimationCurve.Linear(0, 0, 0.5f, 1);
    [Authored] private float fadeInEnd = 0.5f;

    private SceneObject? icon;
    private Renderer? iconRenderer;
    private ClipState? iconProgress;
    private SceneObject? spawnEffect;
    private DynamicBatch? batch;
    private bool spawnEffectTriggered;

    private Spawner Spawner => (Spawner)Data!;

    public override void Dispose()
    {
        Destroy(icon);
        Destroy(spawnEffect);
        DestroyNow(batch);
        icon = null;
        iconRenderer = null;
        iconProgress = null;
        spawnEffect = null;
        batch = null;
        base.Dispose();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(BluePlaceEffect);
        loader.LoadVfx(RedPlaceEffect);
    }

    public void Check(Action<string> report)
    {
        LeftSpawnAnimation.GetComponent<StateMachine>().ExpectParameters(report, Go);
        RightSpawnAnimation.GetComponent<StateMachine>().ExpectParameters(report, Go);
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        spawnEffect = NTools.InstantiateTemplate(SceneObject, IsLeftPlayer ? LeftSpawnAnimation : RightSpawnAnimation);
        spawnEffectTriggered = false;
        if (Spawner.ParentSpell != null)
        {
            VFXPool.Instance.Show(IsLeftPlayer ? BluePlaceEffect : RedPlaceEffect, PlaceEffectDuration, Transform.Position);
            AudioSystem.PostEvent("UI_SPAWNER_CIRCLE_PLACE_SUCCESS", SceneObject);
        }

        CreateIcon();
        SetAlpha(1);
    }

    protected override void UpdateView(float dT)
    {
        iconProgress?.NormalizedTime = MathF.Min((float)(Spawner.SpawnProgress / Spawner.SpawnRate), 0.999f);
        FadeIn(Spawner.InterpolatedTimeSinceInitialization());
        var isNear = Spawner.SpawnProgress + Spawner.SpawnerTrigger > Spawner.SpawnRate;
        if (isNear && !spawnEffectTriggered)
        {
            spawnEffect!.GetComponent<StateMachine>()?.SetTrigger(Go);
            AudioSystem.PostEvent(IsLeftPlayer ? "SPAWN_GUARDIAN_LEFT" : "SPAWN_GUARDIAN_RIGHT", SceneObject);
        }

        spawnEffectTriggered = isNear;
    }

    private void CreateIcon()
    {
        var (left, right) = Spawner.TypeToSpawn == UnitType.Ranged ? (LeftRanged, RightRanged) : (LeftMelee, RightMelee);
        icon = NTools.InstantiateTemplate(SceneObject, IsLeftPlayer ? left : right);
        iconRenderer = icon.GetComponentInChildren<Renderer>();
        iconProgress = icon.GetComponent<ClipPlayer>() is { Clip: { } clip } player ? player[clip] : null;
        iconProgress?.Speed = 0;
    }

    /// <summary>After the fade-in the circle does not change any more, so it is added to a batch.</summary>
    private void FadeIn(float age)
    {
        if (batch != null)
            return;
        SetAlpha(age < fadeInEnd ? fadeInAnimation.Evaluate(age) : 1);
        if (age < fadeInEnd)
            return;
        batch = spawnerRenderer.SceneObject.AddComponent<DynamicBatch>();
    }

    private void SetAlpha(float alpha)
    {
        spawnerRenderer.Overrides().SetColor(ShaderParams.Color, Color.White.WithAlpha(alpha));
        iconRenderer?.Overrides().SetColor(ShaderParams.Color, Color.White.WithAlpha(alpha));
    }
}
