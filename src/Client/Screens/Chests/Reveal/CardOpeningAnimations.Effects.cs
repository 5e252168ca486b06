namespace Gloamcraft.Client;

/// <summary>
/// The light effects of a card: the flash when it is turned over, the rays of a new card, and the glow of one that can be
/// upgraded.
/// </summary>
public sealed partial class CardOpeningAnimations
{
    private const string Start = "Start", IsNew = "IsNew", Rarity = "Rarity", ResetGlow = "Reset", FadeGlow = "Fadeout";
    private const int QueuesInFront = 1000;
    private const float GlowFadeDuration = 0.5f;

    [Authored(Required = true)] private StateMachine cardOpeningVfxTemplate, cardNewGlowVfxTemplate;
    [Authored(Required = true)] private CardUpgradeController cardUpgradableVfxTemplate;

    private StateMachine cardOpenAnimator = null!, cardNewGlowAnimator = null!;
    private CardUpgradeController cardUpgradeController = null!;
    private List<Renderer> cardOpenRenderers = [];
    private Renderer? cardTextureRenderer;
    private bool isUpgradable;

    public void SetUpgradeVfxActive(bool active)
    {
        var shown = active && isUpgradable;
        var glow = cardUpgradeController.SceneObject;
        if (shown != glow.Active)
            AudioSystem.PostEvent(shown ? "UI_SPELLUPGRADE_CARD_GLOW_START" : "UI_SPELLUPGRADE_CARD_GLOW_STOP");
        glow.Active = shown;
        if (shown)
            cardUpgradeController.TriggerAnimations();
    }

    public void SetNewVfxActive(bool active)
    {
        var glow = cardNewGlowAnimator.SceneObject;
        glow.Active = true;
        cardNewGlowAnimator.ResetTrigger(active ? FadeGlow : ResetGlow);
        cardNewGlowAnimator.SetTrigger(active ? ResetGlow : FadeGlow);
        if (!active)
            InvokeAfterSeconds(GlowFadeDuration, () => glow.Active = false);
    }

    /// <summary>Keeps the flash in front of all cards, because the depths of the popup's panels can change.</summary>
    protected override void EngineUpdate()
    {
        if (cardTextureRenderer?.Material is not { } picture)
            return;
        for (var i = 0; i < cardOpenRenderers.Count; i++)
            cardOpenRenderers[i].Material?.RenderQueue = picture.RenderQueue + QueuesInFront + i;
    }

    private void CreateEffects()
    {
        cardOpenAnimator = Attach(cardOpeningVfxTemplate, 1, 0);
        cardNewGlowAnimator = Attach(cardNewGlowVfxTemplate, 1.2f, 0);
        cardUpgradeController = Attach(cardUpgradableVfxTemplate, 0.0045f, 180);
        cardNewGlowAnimator.SceneObject.Active = cardUpgradeController.SceneObject.Active = false;
    }

    private T Attach<T>(T template, float scale, float turn)
        where T : Component
    {
        var effect = Instantiate(template, ActiveCardTransform);
        effect.Transform.LocalPosition = Vector3.Zero;
        effect.Transform.LocalRotation = Quaternion.FromAngles(0, turn, 0);
        effect.Transform.LocalScale = Vector3.One * scale;
        return effect;
    }

    private void SetUpEffects(CardRewardInfo reward)
    {
        var tint = CardResources.ToColor(reward.EffectRarity);
        cardOpenAnimator.GetComponent<EffectGroup>()?.Tint = tint;
        cardNewGlowAnimator.GetComponent<EffectGroup>()?.Tint = tint;
        cardOpenAnimator.SetInteger(Rarity, reward.EffectRarity - CardRarity.Common);
        if (reward.SpellDefinition?.Clone() is not { } afterwards)
            return;
        afterwards.AddCard(reward.Count);
        isUpgradable = !reward.IsNewCard && afterwards.IsReadyToUpgrade;
        cardUpgradeController.SetGlowColor(afterwards);
    }

    private void StartOpeningEffect(bool isNew)
    {
        cardOpenRenderers = cardOpenAnimator.SceneObject.GetComponentsInChildren<Renderer>(true);
        cardTextureRenderer = cardTexture.GetComponent<Renderer>();
        cardOpenAnimator.SetBool(IsNew, isNew);
        cardOpenAnimator.SetTrigger(Start);
    }

    private void CheckEffects(Action<string> report)
    {
        cardOpeningVfxTemplate.ExpectParameters(report, Start, IsNew, Rarity);
        cardNewGlowVfxTemplate.ExpectParameters(report, ResetGlow, FadeGlow);
    }
}
