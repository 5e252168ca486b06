namespace Gloamcraft.Battle;

/// <summary>A wizard on the field. Units walk towards it, and the battle ends when it dies.</summary>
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

    // A wizard does not move or attack by itself.
    protected override void InitBrain()
    {
    }
}

/// <summary>
/// A tower that defends a wizard's side. No current battle creates towers; they only appear in saved states. The support for
/// them in views, art, quests and statistics is kept for future battles.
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
