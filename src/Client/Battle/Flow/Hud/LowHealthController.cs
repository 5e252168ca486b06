namespace Gloamcraft.Client;

/// <summary>The warning that pulses while the user's wizard is near its end.</summary>
public class LowHealthController : BattleGUIController
{
    public const float HealthPercentThreshold = 0.3f;

    private StateMachine? animator;
    private bool playing;

    private static bool IsInDanger =>
        BattleMaster.Instance is { BattleHasStarted: true, BattleHasEnded: false, UserPlayer.MyWizard: { } wizard }
        && (float)wizard.CurrentHealthPercent is > 0f and < HealthPercentThreshold;

    protected override void OnStart()
    {
        animator = GetComponentInChildren<StateMachine>(true);
        MyComponent.Visible = false;
    }

    protected override void EngineUpdate()
    {
        if (IsInDanger == playing)
            return;
        playing = !playing;
        MyComponent.Visible = true;
        animator?.SetTrigger(playing ? "Reset" : "End");
    }
}
