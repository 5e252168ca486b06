using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// A battle that a member has shared. It shows both players in front of their wizards, and a button to watch the replay.
/// </summary>
public sealed class GuildChatMessageRendererReplay : NRenderer, ICheckedContent
{
    [Authored(Required = true)] private AvatarGroup battleReplayLeftPlayer;
    [Authored(Required = true)] private AvatarGroup battleReplayRightPlayer;
    [Authored(Required = true)] private UISprite battleReplayLeftPlayerWizardTexture;
    [Authored(Required = true)] private UISprite battleReplayRightPlayerWizardTexture;
    [Authored(Required = true)] private NComponent battleReplayPlayButton;
    [Authored] private float disabledPlayButtonAlpha = 0.2f;

    private BattleHistoryInfo? battle;

    public void Check(Action<string> report)
    {
        var atlas = Platform.Content.Load<UIAtlas>("Atlases/" + battleReplayLeftPlayerWizardTexture.AtlasName);
        foreach (var wizard in Enum.GetValues<WizardType>())
        {
            if (SpriteOf(wizard) is { } sprite && atlas?.GetSprite(sprite) == null)
                report($"A shared battle of the wizard {wizard} needs the sprite {sprite}.");
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(battleReplayPlayButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_REPLAY_BEGIN_PRESS"));
        SafeSubscribe(battleReplayPlayButton, MouseEvents.OnClick, OnBattleReplayPlayButtonClick);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not ChatMessage message)
            return;
        battle = message.DecodeParameter<BattleHistoryInfo>();
        ShowSide(battle.leftPlayer, battleReplayLeftPlayer, battleReplayLeftPlayerWizardTexture);
        ShowSide(battle.rightPlayer, battleReplayRightPlayer, battleReplayRightPlayerWizardTexture);
        battleReplayPlayButton.Alpha = Replays.CanRun(battle) ? 1 : disabledPlayButtonAlpha;
    }

    private static void ShowSide(BattleParticipantInfo? player, AvatarGroup avatar, UISprite figure)
    {
        avatar.ShowMember(player?.userInfo);
        var sprite = SpriteOf(player?.wizard?.wizardType ?? WizardType.UndefinedWizard);
        figure.MyComponent.Visible = sprite != null;
        figure.SpriteName = sprite ?? figure.SpriteName;
    }

    private static string? SpriteOf(WizardType wizard) => wizard != WizardType.UndefinedWizard && Enum.IsDefined(wizard)
        ? "ui_replay_" + Battle.WizardTypeLookup.ToStringLookup(wizard).ToLowerInvariant()
        : null;

    private void OnBattleReplayPlayButtonClick(EventArgs args)
    {
        AudioSystem.PostEvent("UI_REPLAY_BEGIN_RELEASE");
        if (!GuildExits.EnsureNoOpenChallenge())
            return;
        if (Replays.CanRun(battle))
        {
            Replays.Start(battle, battleReplayPlayButton);
            return;
        }
        Replays.ExplainObsolete(battleReplayPlayButton, isAtSide: false);
        args.Consume();
    }
}
