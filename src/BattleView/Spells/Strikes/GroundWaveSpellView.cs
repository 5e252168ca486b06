using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// An orb that follows the spell's projectile, with a crack behind it. The texture of the crack scrolls as fast as its mesh
/// moves, so that the crack seems to stay in place.
/// </summary>
public abstract class GroundWaveSpellView<T> : SpellView<T> where T : Spell
{
    private const float HiddenCrack = 3;

    [Authored(Required = true)] protected Transform Orb = null!;
    [Authored(Required = true)] protected MeshRenderer crack = null!;
    [Authored] protected AnimationCurve fadeOutScrollCurve = new();
    [Authored] private AnimationCurve fadeInScrollCurve = new();
    [Authored] private float crackFadeInDuration = 1;

    /// <summary>The time in seconds since the projectile reached the edge of the field.</summary>
    protected float timeSinceDeath;
    protected float lastFadeInValue;

    private Vector3 prevCrackPosition;
    private float? crackLength;
    private float crackScroll;

    protected bool IsFadingOut { get; private set; }

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        if (viewEvent.Type == ViewEventType.TargetReached)
        {
            IsFadingOut = true;
            timeSinceDeath = 0;
        }
        base.OnViewEvent(viewEvent);
    }

    protected abstract void SetOut(Projectile projectile, Vector3 direction);

    protected abstract float MeasureCrack();

    protected abstract void Follow(Vector3 projectile);

    protected abstract void UpdateFadeOut(float dT);

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        // The crack is not in its place before the projectile starts.
        UpdateCrackMaterial(HiddenCrack);
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        if (spell.Projectile is { } projectile)
            SetOut(projectile, (projectile.TargetPosition - projectile.StartPosition).ToWorldPosition(0));
        crackLength ??= MeasureCrack();
        crackScroll = 0;
        prevCrackPosition = crack.Transform.Position;
        IsFadingOut = false;
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        if (IsFadingOut)
            UpdateFadeOut(dT);
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        if (IsFadingOut)
            UpdateFadeOut(dT);
    }

    protected override void SyncPosition()
    {
        if (spell.Projectile is not { } projectile)
            return;
        var time = spell.InterpolatedTimeSinceInitialization();
        if (spell.IsActive)
            UpdateCrackMaterial(MathF.Max((1 - time / crackFadeInDuration) * HiddenCrack, 0));
        if (!IsFadingOut)
            lastFadeInValue = fadeInScrollCurve.Evaluate(time);
        Follow(projectile.InterpolatedPosition());
    }

    protected void ScrollTo(Vector3 position)
    {
        var lengths = Vector3.Distance(position, prevCrackPosition) / (crackLength ?? 1);
        crackScroll += lengths * crack.SharedMaterial!.MainTextureScale.y;
        prevCrackPosition = position;
    }

    protected void ShowScroll(float fade) =>
        crack.Overrides().SetVector(ShaderParams.Scroll, new Vector4(0, crackScroll, 0, fade));

    private void UpdateCrackMaterial(float crackFade) => crack.SetFade(new Vector4(0.1f, 1, crackFade, -0.3f));
}
