using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The panel of a wizard with name, health and information about the cards.</summary>
public class WizardBattleStatusController : BattleGUIController
{
    [Authored(Required = true)] private UserInfoGroup userLevelInfoGroup;
    [Authored] private WizardHealthBar? healthBar;
    [Authored] private OpponentCardPreviewController? opponentCardPreview;
    [Authored] private WasteCardController? wasteCardController;

    /// <summary>The cracks over the portrait. Each is visible below its health share.</summary>
    [Authored] private List<Crack> cracks = [];

    protected override void SubscribeToWizard(WizardPlayer player)
    {
        userLevelInfoGroup.Owner = player.Owner;
        userLevelInfoGroup.Data = player.Data.UserInfo;
        // The portrait on the panel must match the wizard shown on the gate.
        userLevelInfoGroup.Avatar?.ShowFace(AvatarUtils.FaceOf(player.Data.WizardType, CreepOwnerUtil.IsOnTheLeft(player.Owner)));
        userLevelInfoGroup.UserClanLabel?.VisibleAndEnabled = TutorialsModel.Instance.AreAllTutorialBattlesFinished;
        healthBar?.Wizard = player;
        opponentCardPreview?.Initialize(player);
        wasteCardController?.Initialize(player);
    }

    /// <summary>Shows the cracks over the portrait according to the wizard's health.</summary>
    protected override void EngineUpdate()
    {
        if (Wizard?.MyWizard is not { } wizard)
            return;
        var health = (float)wizard.CurrentHealthPercent;
        foreach (var crack in cracks)
            crack.Part.Visible = health <= crack.From;
    }

    public sealed class Crack
    {
        public float From;
        [Authored(Required = true)] public NComponent Part;
    }
}
