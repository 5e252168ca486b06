using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A wizard's health, as a bar and a number. It shakes and flashes at every loss.</summary>
public class WizardHealthBar : NGroup, ICheckedContent
{
    private const float HitEffectDuration = 0.5f;

    [Authored(Required = true)] public UIImageWidget Progress;
    [Authored] public NLabel? HealthLabel;

    /// <summary>Wizards differ in their health, so only this says who is ahead.</summary>
    [Authored] public NLabel? ShareLabel;

    [Authored] private StateMachine? lowHealthAnimator;

    /// <summary>The effect of a hit, outside the bar.</summary>
    [Authored] private NComponent? lowHealthGroup;

    private int? shownHealth;
    private bool animationInProgress;
    private bool vignetteAnimationInProgress;

    public WizardPlayer? Wizard { get; set; }

    /// <summary>Whoever still lives has at least 1.</summary>
    public static int DisplayedHealth(NFloat health) => health > NFloat.Zero ? Math.Max(MathNFloat.ToInt(health), 1) : 0;

    public void AnimateHealthLoss()
    {
        if (animationInProgress)
            return;
        animationInProgress = true;
        var (settings, home) = (BattleBinding.Settings, Position);
        AddAnimation010(Shake, settings.CastleDamageTakenAnimationDuration, () =>
        {
            Parent?.ForceResize();
            animationInProgress = false;
        });
        UpdateHealthLossIndicator();

        void Shake(float t)
        {
            var jolt = new Vector2(RandomUtil.GetRandomFloat() - 0.5f, RandomUtil.GetRandomFloat() - 0.5f);
            MoveTo(home + jolt * settings.CastleDamageTakenShakeAmount);
            Progress.ColorOver = settings.CastleDamageTakenHealhtBarColor.WithAlpha(t);
        }
    }

    public void UpdateHealthLossIndicator()
    {
        if (vignetteAnimationInProgress || lowHealthGroup == null)
            return;
        vignetteAnimationInProgress = true;
        lowHealthGroup.Visible = true;
        lowHealthAnimator?.SetTrigger("Reset");
        InvokeAfterSeconds(HitEffectDuration, () => vignetteAnimationInProgress = false);
    }

    void ICheckedContent.Check(Action<string> report) => lowHealthAnimator?.ExpectParameters(report, "Reset");

    protected override void EngineUpdate()
    {
        if (Wizard?.MyWizard is not { } creep)
            return;
        Progress.fillAmount = (float)creep.CurrentHealthPercent;
        var health = DisplayedHealth(creep.CurrentHealth);
        if (health == shownHealth)
            return;
        if (health < shownHealth)
            AnimateHealthLoss();
        HealthLabel?.Label!.Text = health.ToAmountString();
        ShareLabel?.Label!.Text = DisplayedHealth(creep.CurrentHealthPercent * 100) + "%";
        shownHealth = health;
    }
}
