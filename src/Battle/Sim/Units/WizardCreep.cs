namespace Gloamcraft.Battle;

/// <summary>A wizard on the field: what units walk toward, and whose fall ends the battle.</summary>
public sealed partial class WizardCreep : Creep
{
    public readonly WizardType WizardType;

    public WizardCreep(WizardType wizardType, int userLevel, string? battlegroundName = "Forest")
    {
        IsWizardly = true;
        WizardType = wizardType;
        templatePath = WizardFolder;
        InitializeSettings(UnitType.Wizard, new LevelInfo(userLevel - 1));
        projectileName = "";
        name = battlegroundName;
        if (SettingsProvider.DefaultProvider.WizardMechanicsSettings?.GetWizard(wizardType) is { } record)
            UpswingPercent = record.Upswing;
    }

    protected override void OnInitialized()
    {
        base.OnInitialized();
        controller!.BookkeepWizard(this);
    }

    // A wizard neither moves nor attacks on its own.
    protected override void InitBrain()
    {
    }
}

/// <summary>
/// A tower that defends a wizard's side. No battle has any today: only saved states bring them back, and what views, art, quests
/// and statistics know of them waits for a battle that does.
/// </summary>
public sealed partial class WizardDefenseTowerCreep : Creep<WizardDefenseTowerUnitSettings>
{
    public WizardDefenseTowerCreep()
    {
        name = "WizardDefenseTower";
        templatePath = TowersFolder;
        IsWizardly = IsBuilding = true;
    }

    protected override void OnInitialized()
    {
        base.OnInitialized();
        var battleground = controller!.Simulator.BattleData.BattlegroundName;
        name += "_" + (string.IsNullOrWhiteSpace(battleground) ? "Forest" : battleground);
        controller.BookkeepTower(this);
    }

    public override Creep? FindTarget()
    {
        var opponent = controller!.FindNearestOpponent(this, false);
        return IsInAttackRange(opponent) ? opponent : null;
    }
}
