namespace Gloamcraft.Client;

/// <summary>The warning that pulses while the player's wizard has little health left.</summary>
public class LowHealthController : BattleGUIController, ICheckedContent
{
    public const float HealthPercentThreshold = 0.3f;

    private StateMachine? animator;
    private bool playing;

    private static bool IsInDanger =>
        BattleMaster.Instance is { BattleHasStarted: true, BattleHasEnded: false, UserPlayer.MyWizard: { } wizard }
        && (float)wizard.CurrentHealthPercent is > 0f and < HealthPercentThreshold;

    void ICheckedContent.Check(Action<string> report) =>
        GetComponentInChildren<StateMachine>(true).ExpectParameters(report, "Reset", "End");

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
