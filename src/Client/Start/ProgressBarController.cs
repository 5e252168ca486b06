namespace Gloamcraft.Client;

/// <summary>
/// Shows the progress of the login. Each step has a section of the bar. Within a section the bar moves more and more slowly
/// until the next step begins.
/// </summary>
public sealed class ProgressBarController : SceneBehaviourProxy
{
    private const float ProgressFullProgress = 1f;
    private const float AvailableProgress = 0.95f;
    private const float StepProgressFinishTime = 0.1f;
    private const float LongestStep = 100000f;

    private const int NumberOfSteps = (int)LoginProgress.FinishLogin + 1;
    private const float StepLength = AvailableProgress / NumberOfSteps;

    [Authored(Required = true)] private SceneBehaviourEventDispatcher? eventDispatcher;
    [Authored] private NBaseBar? progressBar;
    private LoginProgress currentStep = LoginProgress.ProgressStopped;
    private NAnimation? progressAnimation;

    public void StopProgress() => NAnimator.StopAndClearAnimation(ref progressAnimation, true);

    public void FinishProgress(Action? callback) => FinishTo(ProgressFullProgress, callback);

    protected override void EngineStart()
    {
        SetPosition(0f);
        SafeSubscribe(eventDispatcher!, LoginEvents.LoginProgressChanged, HandleProgressChange);
    }

    protected override void EnginePause(bool paused)
    {
        if (paused)
            StopProgress();
    }

    protected override void EngineDestroy()
    {
        StopProgress();
        base.EngineDestroy();
    }

    private void HandleProgressChange(EventArgs args)
    {
        var progress = ((LoginProgressChangedArgs)args).LoginProgress;
        if (progress == LoginProgress.ProgressStopped)
            StopProgress();
        else if (progress == LoginProgress.FinishLogin)
            FinishProgress(null);
        else if (progress != currentStep)
            ChangeStep(progress);
    }

    private void ChangeStep(LoginProgress progress)
    {
        var start = StepLength * (int)progress;
        if (progress > currentStep && start > 0f)
            FinishTo(start, () => Creep(start));
        else
            Creep(start);
        currentStep = progress;
    }

    /// <summary>Half of the section is filled within the first second.</summary>
    private void Creep(float start)
    {
        StopProgress();
        SetPosition(start);
        progressAnimation = NAnimator.AddAnimation(
            seconds => SetPosition(start + MathF.Atan(seconds) / (MathF.PI / 2f) * StepLength),
            EasingFunctions.Linear, 0f, LongestStep, LongestStep);
    }

    private void FinishTo(float target, Action? callback)
    {
        StopProgress();
        progressAnimation = NAnimator.AddAnimation(
            SetPosition, EasingFunctions.Linear, progressBar.OrNull()?.Position ?? 0f, target, StepProgressFinishTime,
            callback: callback);
    }

    private void SetPosition(float position)
    {
        if (progressBar.Alive())
            progressBar!.Position = position;
    }
}
