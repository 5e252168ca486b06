namespace Gloamcraft.Battle;

/// <summary>A tester's offline battle.</summary>
public partial class TestBattleSettings : BaseMechanicsSettings
{
    public WizardType leftWizard;
    public List<SpellType> leftDeck = new();
    public WizardType rightWizard;
    public List<SpellType> rightDeck = new();

    /// <summary>By the endless rules.</summary>
    public bool infiniteMana;
}

public enum BattleTestType
{
    Bot = 0,
    Human = 1,
}

/// <summary>The opponents of a series of battles that plays itself.</summary>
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
