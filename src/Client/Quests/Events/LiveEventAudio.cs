/*
 * Names the sounds of the live event; the extra life offer and the milestone bubbles pass these
 * strings to AudioSystem.PostEvent, so each must match its audio event exactly.
 */
namespace Gloamcraft.Client;

public static class LiveEventAudio
{
    public const string WinGem = "UI_LIVEEVENT_WIN_GEM";
    public const string AnimateWinLabel = "UI_LIVEEVENT_WIN_COUNT";
    /// <summary>
    /// Posted whenever a milestone is offered for claiming, so it sounds again after a refused
    /// claim.
    /// </summary>
    public const string ShowMilestoneReward = "UI_LIVEEVENT_POPUP_MILESTONE_REWARD_SHOW";
    public const string Loss = "UI_LIVEEVENT_LOSS";
    public const string AcceptReward = "UI_LIVEEVENT_POPUP_ACCEPT_REWARD";
    public const string LossContinue = "UI_LIVEEVENT_POPUP_LOSS_CONTINUE";
    public const string ExtraLifeBought = "UI_LIVEEVENT_EXTRA_LIFE_BOUGHT";
    public const string ExtraLifeDeclined = "UI_LIVEEVENT_EXTRA_LIFE_DECLINE";
    public const string ChestShow = "UI_LIVEEVENT_CHEST_SHOW";
    public const string ChestClaim = "UI_LIVEEVENT_CHEST_CLAIM";
    public const string PreviewMilestoneShow = "UI_LIVEEVENT_MILESTONE_PREVIEW_SHOW";
    public const string PreviewMilestoneHide = "UI_LIVEEVENT_MILESTONE_PREVIEW_HIDE";
}
