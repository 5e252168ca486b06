namespace Gloamcraft.BattleView;

/// <summary>
/// The root of one wizard's model, on the same object as its state machine. A gate contains the models of all wizards and
/// shows the one of its player.
/// </summary>
public sealed class WizardFigure : Component, ICheckedContent
{
    [Authored(Required = true)] public WizardType Type;

    /// <summary>The point at which the wizard's spells start.</summary>
    [Authored(Required = true)] public SceneObject ExitPoint;

    [Authored] public List<BoneInfo> Bones = [];

    public void Check(Action<string> report) => GetComponent<StateMachine>().ExpectParameters(report, WizardTriggers.All);
}
