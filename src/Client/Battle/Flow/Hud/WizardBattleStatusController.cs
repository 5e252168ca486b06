using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A wizard's panel: who it is, its health, and what there is to see of its cards.</summary>
public class WizardBattleStatusController : BattleGUIController
{
    [Authored(Required = true)] private UserInfoGroup userLevelInfoGroup;
    [Authored] private WizardHealthBar? healthBar;
    [Authored] private OpponentCardPreviewController? opponentCardPreview;
    [Authored] private WasteCardController? wasteCardController;

    /// <summary>Over the portrait. Each is seen from its share of health down.</summary>
    [Authored] private List<Crack> cracks = [];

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

    /// <summary>The glass over the portrait cracks as the gate does.</summary>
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
