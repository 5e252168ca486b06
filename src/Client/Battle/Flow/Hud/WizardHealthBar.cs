using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A wizard's health as a bar and a number. It shakes and flashes whenever the wizard loses health.</summary>
public class WizardHealthBar : NGroup, ICheckedContent
{
    private const float HitEffectDuration = 0.5f;

    [Authored(Required = true)] public UIImageWidget Progress;
    [Authored] public NLabel? HealthLabel;

    /// <summary>Shows the health in percent, because wizards have different maximum health.</summary>
    [Authored] public NLabel? ShareLabel;

    [Authored] private StateMachine? lowHealthAnimator;

    /// <summary>Contains the hit effect, which is outside the bar.</summary>
    [Authored] private NComponent? lowHealthGroup;

    private int? shownHealth;
    private bool animationInProgress;
    private bool vignetteAnimationInProgress;

    public WizardPlayer? Wizard { get; set; }

    /// <summary>A wizard who is still alive is shown with at least 1 health.</summary>
    public static int DisplayedHealth(NFloat health) => health > NFloat.Zero ? Math.Max(MathNFloat.ToInt(health), 1) : 0;

    public void AnimateHealthLoss()
    {
        if (animationInProgress)
            return;
        animationInProgress = true;
        var settings = BattleBinding.Settings;
        var home = Position;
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
