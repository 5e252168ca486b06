namespace Gloamcraft.Client;

/// <summary>
/// Controls an effect on the experience bar: a highlight over the gained part, a shimmer, and souls that fly to it.
/// </summary>
public class XpVfxAnimation : SceneBehaviourProxy
{
    /// <summary>Below 1, so that the highlight never shrinks to zero.</summary>
    private const float FarthestPush = 0.9f;

    [Authored(Required = true)] public Transform BarHighlighStart, BarHighlighFinish;
    [Authored(Required = true)] public Transform BarXpShimmerStart, BarXpShimmerFinish;
    [Authored(Required = true)] public Transform SoulsOrigin, SoulsEnd;
    [Authored(Required = true)] public Renderer HighlighRenderer;

    /// <summary>The state machine has a trigger for each soul, starting with "1".</summary>
    [Authored] public int SoulCount = 6;
    private int soulIndex;
    private Vector3 xpBarStart;

    public StateMachine Animator { get; private set; }

    /// <summary>All positions are in world coordinates.</summary>
    public void SetupBones(Vector3 barStart, Vector3 highlightStart, Vector3 highlightEnd, Vector3 soulOrigin, float progress)
    {
        var middle = (highlightStart + highlightEnd) / 2f;
        xpBarStart = highlightStart;
        BarXpShimmerStart.Position = barStart;
        BarXpShimmerFinish.Position = highlightEnd;
        BarHighlighStart.Position = highlightStart;
        BarHighlighFinish.Position = highlightEnd;
        SoulsOrigin.Position = soulOrigin;
        SoulsEnd.Position = middle;
        SoulsOrigin.Right = soulOrigin - middle;
        HighlighRenderer.Material!.MainTextureScale = new Vector2(1f, 2f * progress);
    }

    public void XpAnimation()
    {
        Animator.SetTrigger("Reset");
        HighlighRenderer.SceneObject.Active = true;
    }

    public void Highlight() => Animator.SetTrigger("Highlight");

    public void ShowSoul()
    {
        Animator.SetTrigger((soulIndex + 1).ToStringLookup());
        soulIndex = (soulIndex + 1) % SoulCount;
    }

    public void PushOutBar(float part) =>
        BarHighlighStart.Position = Vector3.Lerp(xpBarStart, BarHighlighFinish.Position, FarthestPush * part);

    public void BarFinished() => HighlighRenderer.SceneObject.Active = false;

    protected override void EngineAwake()
    {
        base.EngineAwake();
        Animator = GetComponent<StateMachine>()!;
        soulIndex = Random.Shared.Next(SoulCount);
    }
}
