namespace Gloamcraft.Client;

/// <summary>The screen between a battle and the main menu.</summary>
public sealed class BattleLoadingScreen : NGroup
{
    /// <summary>The duration in seconds of the fade-in, and of the pause after it.</summary>
    private const float DefaultLoadingDuration = 0.6f;

    [Authored(Required = true)] private NComponent loadingMessage;
    [Authored(Required = true)] private NComponent arenaBackgroundTexture;
    [Authored] private int numberOfHints = 10;

    /// <summary>The callback is called when the screen has been visible long enough to read the hint.</summary>
    public void Show(Action<BattleLoadingScreen>? onShown)
    {
        var hint = Random.Shared.Next(Math.Max(0, numberOfHints));
        if (numberOfHints < 1)
            loadingMessage.Visible = false;
        else
            loadingMessage.Label!.Text = NLocalization.Get("battle_to_main_hint", [BattleHints.Text(hint)]);
        FadeAnimator.FadeInDelayed(this, DefaultLoadingDuration, 0, () =>
            InvokeAfterSeconds(DefaultLoadingDuration, () => onShown?.Invoke(this)));
    }

    protected override void OnStart()
    {
        base.OnStart();
        FullScreenAddon.AddTo(this);
        Alpha = 0;
        // The main menu uses the same background picture.
        arenaBackgroundTexture.Texture!.mainTexture = ArenaUtil.GetArenaBackground(UserModel.Instance.ArenaLevel);
    }
}
