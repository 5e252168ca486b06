namespace Gloamcraft.BattleView;

/// <summary>
/// Highlights the area of a spell in the colour of the caster's side. The shape of its edge matches the markers under that
/// side's units.
/// </summary>
public sealed class SpellClaim : SceneBehaviourProxy
{
    private const string TemplatePath = "ArtPrefabs/Spells/Shared/Claim";
    private const float FadeIn = 0.12f, FadeOut = 0.2f, Shortest = 0.75f, SpikesBeyond = 0.55f, GlowBeyond = 0.9f;

    /// <summary>The area of an enemy spell is more visible, as a warning.</summary>
    private const float OwnFill = 0.36f, EnemyFill = 0.4f;

    private static readonly int AimColor = ShaderProperty.Id("_AimColor"), Spikes = ShaderProperty.Id("_Spikes");
    private static readonly int Fill = ShaderProperty.Id("_Fill"), Soft = ShaderProperty.Id("_Soft");
    private static readonly Color Enemy = Color.Parse("#ff2a1a");

    [Authored(Required = true)] private Renderer ground;

    private float time;
    private float? end;

    private static SceneObject? Template => NResources.Load<SceneObject>(TemplatePath);

    internal static SpellClaim? Show(SpellArea place, bool left)
    {
        if (Template is not { } template || VFXPool.Instance.Fetch(template).GetComponent<SpellClaim>() is not { } claim)
            return null;
        claim.Transform.Position = place.Middle;
        claim.time = 0;
        claim.end = null;
        // An oval would not cover the corners of a rectangle, and units in the corners are hit, too.
        var isOval = left && !place.IsRectangle;
        // The edge is wider than the area itself: spikes extend outwards as far as inwards, and the glow of an oval must be
        // visible around the unit markers.
        var beyond = !left ? SpikesBeyond : isOval ? GlowBeyond : 0;
        Markers.SetSize(claim.ground, place.Size.x + beyond, place.Size.y + beyond);
        claim.ground.Overrides().SetColor(AimColor, left ? SideColors.Left : Enemy);
        claim.ground.Overrides().SetFloat(Spikes, left ? 0 : 1);
        claim.ground.Overrides().SetFloat(Soft, isOval ? 1 : 0);
        claim.ground.Overrides().SetFloat(Fill, left ? OwnFill : EnemyFill);
        claim.Fade();
        return claim;
    }

    public static void Preload(BattleResourcesLoader loader) => loader.LoadVfx(Template);

    /// <summary>Starts to fade out, but not before the minimum display time has passed.</summary>
    public void End() => end ??= MathF.Max(time, Shortest);

    protected override void EngineAwake()
    {
        base.EngineAwake();
        Markers.NeverCull(ground);
    }

    protected override void EngineUpdate()
    {
        time += Clock.FrameTime;
        Fade();
        if (time > end + FadeOut)
            VFXPool.Instance.Release(Template!, SceneObject);
    }

    private void Fade()
    {
        var alpha = MathF.Min(time / FadeIn, 1) * (end is { } last ? 1 - Scalar.Clamp01((time - last) / FadeOut) : 1);
        ground.Overrides().SetColor(ShaderParams.Color, Color.White.WithAlpha(alpha));
    }
}
