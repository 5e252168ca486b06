namespace Gloamcraft.Client;

/// <summary>A light effect on the chests of the free gift.</summary>
public sealed class FreeGiftVFX : SceneBehaviourProxy, ICheckedContent
{
    private const string StartTrigger = "Reset";

    [Authored(Required = true)] private StateMachine animator;

    public void StartAnimation() => animator.SetTrigger(StartTrigger);

    public void Check(Action<string> report) => animator.ExpectParameters(report, StartTrigger);
}
