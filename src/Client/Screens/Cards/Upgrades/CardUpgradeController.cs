using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Sets the colour of a 3D card's glow according to its next upgrade, and plays a moving reflection.</summary>
public class CardUpgradeController : SceneBehaviourProxy, ICheckedContent
{
    [Authored] public List<MeshRenderer> GlowRenderers = [];
    [Authored] public float MinDelay;
    [Authored] public float MaxDelay = 1f;

    private StateMachine? animator;

    /// <summary>A random delay, so that the cards of a list do not flash at the same time.</summary>
    private float myDelay;

    public void SetGlowColor(SpellDefinition? card)
    {
        if (card == null)
            return;
        var colors = Game.GeneralSettings!;
        var color = card.NextUpgradeInfo.IsUpgrade ? colors.BigUpgradeColor : colors.MiniUpgradeColor;
        foreach (var renderer in GlowRenderers)
            renderer.OrNull()?.Material?.SetColor("_GradientColor1", color);
    }

    public void TriggerAnimations()
    {
        animator?.SetTrigger("Reflection");
        animator?.SetFloat("Delay", myDelay);
    }

    void ICheckedContent.Check(Action<string> report) =>
        GetComponentInChildren<StateMachine>(true)?.ExpectParameters(report, "Reflection", "Delay");

    protected override void EngineAwake()
    {
        base.EngineAwake();
        animator = GetComponentInChildren<StateMachine>(true);
        myDelay = Scalar.Lerp(MinDelay, MaxDelay, RandomUtil.GetRandomFloat());
    }
}
