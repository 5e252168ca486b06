namespace Gloamcraft.Battle;

/// <summary>Settings of an offline battle for testers.</summary>
public partial class TestBattleSettings : BaseMechanicsSettings
{
    public WizardType leftWizard;
    public List<SpellType> leftDeck = new();
    public WizardType rightWizard;
    public List<SpellType> rightDeck = new();

    /// <summary>Uses the rules of endless battles.</summary>
    public bool infiniteMana;
}

public enum BattleTestType
{
    Bot = 0,
    Human = 1,
}

/// <summary>The opponents for a series of automated battles.</summary>
public partial class BotsTestSettings : BaseMechanicsSettings
{
    public List<SpellType> botDeck = new();
    public WizardType rightWizardType;
    public List<BattleTestType> battleTestTypes = new();
    public string botName = "";

    public BattleTestType GetBattleTestType(int index) =>
        index < battleTestTypes.Count ? battleTestTypes[index] : BattleTestType.Human;

    public void UpdateThirdBattle(BattleTestType type)
    {
        if (battleTestTypes.Count > 2)
            battleTestTypes[2] = type;
    }
}
