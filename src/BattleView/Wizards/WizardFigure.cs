namespace Gloamcraft.BattleView;

/// <summary>The root of one wizard's model, beside its state machine. A gate holds all of them and shows its player's.</summary>
public sealed class WizardFigure : Component, ICheckedContent
{
    [Authored(Required = true)] public WizardType Type;

    /// <summary>Where the wizard's spells start.</summary>
    [Authored(Required = true)] public SceneObject ExitPoint;

    [Authored] public List<BoneInfo> Bones = [];

    public void Check(Action<string> report) => GetComponent<StateMachine>().ExpectParameters(report, WizardTriggers.All);
}
