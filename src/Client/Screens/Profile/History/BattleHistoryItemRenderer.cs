using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>An entry of the battle history with the player on the left, and a button that starts the replay.</summary>
public sealed partial class BattleHistoryItemRenderer : NRenderer
{
    [Authored(Required = true)] private NComponent PlayButtonHeader;
    [Authored(Required = true)] private NComponent PlayButtonContent;
    [Authored(Required = true)] private AvatarGroup LeftPlayer;
    [Authored(Required = true)] private AvatarGroup RightPlayer;
    [Authored(Required = true)] private NLocalizedLabel VictoryDefeatLabel;
    [Authored(Required = true)] private NLocalizedLabel TimeLabel;
    [Authored(Required = true)] private NComponent ArenaBackground;
    [Authored(Required = true)] private NComponent headerHighlight;
    [Authored(Required = true)] private NComponent contentHighlight;
    [Authored] private float disabledPlayButtonAlpha = 0.2f;

    private BattleHistoryInfo? battleInfo;
    private BattleParticipantInfo? own;
    private BattleParticipantInfo? opponent;

    private bool CanRunReplay => Replays.CanRun(battleInfo);

    private float PlayButtonAlpha => CanRunReplay ? 1f : disabledPlayButtonAlpha;

    protected override void OnStart()
    {
        base.OnStart();
        foreach (var button in (NComponent[])[PlayButtonHeader, PlayButtonContent])
        {
            SafeSubscribe(button, MouseEvents.OnPress, AudioUtil.OnPress("UI_REPLAY_BEGIN_PRESS"));
            SafeSubscribe(button, MouseEvents.OnClick, args => OnPlayButtonClick(button, args));
        }

        SubscribeToExpanding();
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        var before = battleInfo;
        battleInfo = Data as BattleHistoryInfo;
        if (battleInfo == null || ReferenceEquals(battleInfo, before))
            return;
        if (battleInfo.battleId != before?.battleId)
            CollapseRenderer();
        RefreshData(battleInfo);
    }

    private void RefreshData(BattleHistoryInfo battle)
    {
        var seen = new PastBattle(battle);
        own = seen.Own;
        opponent = seen.Opponent;
        var hasWon = seen.IsWon;
        LeftPlayer.Data = own.userInfo!.ToUserInfo();
        RightPlayer.Data = opponent.userInfo!.ToUserInfo();
        VictoryDefeatLabel.KeyTemplate = hasWon ? "battle_history_win" : "battle_history_defeat";
        TimeLabel.LocalizationMethod = () =>
            TimeUtilsZl.GetDescriptiveTime(TimeUtils.TimeSpanBetweenEpochs(Game.Clock.CurrentTime, battle.battleEndTime));
        headerHighlight.Sprite!.SpriteName = hasWon ? "ui_replay_itemOverlay_blue" : "ui_replay_itemOverlay_red";
        contentHighlight.Sprite!.SpriteName = hasWon ? "ui_replay_expanded_blue" : "ui_replay_expanded_red";
        PlayButtonHeader.Alpha = PlayButtonContent.Alpha = PlayButtonAlpha;
        ArenaBackground.Texture!.mainTexture =
            ArenaUtil.GetArenaBackground(Game.Settings.ArenaSettings!.GetLevel(own.userInfo!.rating));
        SetupExpandColapseButtons();
    }

    private void OnPlayButtonClick(NComponent button, EventArgs args)
    {
        AudioSystem.PostEvent("UI_REPLAY_BEGIN_RELEASE");
        if (CanRunReplay)
        {
            Replays.Start(battleInfo!, PlayButtonHeader, PlayButtonContent);
            return;
        }

        Replays.ExplainObsolete(button, isAtSide: button == PlayButtonHeader);
        args.Consume();
    }
}
