using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Colours the glow of a 3D card by the size of its next upgrade, and lets a reflection run over it.</summary>
public class CardUpgradeController : SceneBehaviourProxy, ICheckedContent
{
    [Authored] public List<MeshRenderer> GlowRenderers = [];
    [Authored] public float MinDelay;
    [Authored] public float MaxDelay = 1f;

    private StateMachine? animator;

    /// <summary>So that the cards of a list don't glint in step.</summary>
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
