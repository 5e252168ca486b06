using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A wizard's panel: who it is, its health, and what there is to see of its cards.</summary>
public class WizardBattleStatusController : BattleGUIController
{
    [Authored(Required = true)] private UserInfoGroup userLevelInfoGroup;
    [Authored] private WizardHealthBar? healthBar;
    [Authored] private OpponentCardPreviewController? opponentCardPreview;
    [Authored] private WasteCardController? wasteCardController;

    protected override void SubscribeToWizard(WizardPlayer player)
    {
        userLevelInfoGroup.Owner = player.Owner;
        userLevelInfoGroup.Data = player.Data.UserInfo;
        // The face on the panel is that of the figure on the gate.
        userLevelInfoGroup.Avatar?.ShowFace(AvatarUtils.FaceOf(player.Data.WizardType, CreepOwnerUtil.IsOnTheLeft(player.Owner)));
        userLevelInfoGroup.UserClanLabel?.VisibleAndEnabled = TutorialsModel.Instance.AreAllTutorialBattlesFinished;
        healthBar?.Wizard = player;
        opponentCardPreview?.Initialize(player);
        wasteCardController?.Initialize(player);
    }
}
