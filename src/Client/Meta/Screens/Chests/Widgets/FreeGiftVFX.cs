namespace Gloamcraft.Client;

/// <summary>A shine over the free gift's chests.</summary>
public sealed class FreeGiftVFX : SceneBehaviourProxy, ICheckedContent
{
    private const string StartTrigger = "Reset";

    [Authored(Required = true)] private StateMachine animator;

    public void StartAnimation() => animator.SetTrigger(StartTrigger);

    public void Check(Action<string> report) => animator.ExpectParameters(report, StartTrigger);
}
