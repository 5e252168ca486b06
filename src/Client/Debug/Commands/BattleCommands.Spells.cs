using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public static partial class BattleCommands
{
    public static int SpellLevel { get; private set; }
    public static float SpellResist { get; private set; }

    [ExecutableCommand]
    public static void CastSpell(SpellType spell, CreepOwner owner, float x, float y) =>
        Cast(Field, spell, owner, At(x, y));

    [ExecutableCommand]
    public static void CastSpellOnValidUnit(SpellType spell)
    {
        var settings = RecordOf(spell);
        foreach (var owner in (CreepOwner[])[CreepOwner.LeftPlayer, CreepOwner.RightPlayer])
        {
            if (AutomatedBattleAI.AllPossibleTargets(Field, settings, owner) is not [var target, ..])
                continue;
            Cast(Field, spell, owner, target.Position);
            return;
        }
        CastSpell(spell, CreepOwner.LeftPlayer, 0, 0);
    }

    [ExecutableCommand]
    public static void CastSpellOnUnit(SpellType spell, CreepOwner owner, long unitId) =>
        Cast(Field, spell, owner, UnitOf(Field, unitId).Position);

    [ExecutableCommand]
    public static void PutSpellOnUnit(SpellType spell, CreepOwner owner, long unitId) =>
        UnitOf(Field, unitId).PutASpellOnMe(RecordOf(spell).SpellType, LevelInfo.NoUpgrades, owner, null);

    [ExecutableCommand]
    public static SpellType GetRandomSpell() => CardData.Instance.AllSpells.GetRandom();

    [ExecutableCommand]
    public static SpellType[] GetSpellsArray() => Enum.GetValues<SpellType>();

    [ExecutableCommand]
    public static void WriteLocalizationsForSpell(SpellType spellType)
    {
        var settings = RecordOf(spellType);
        foreach (var text in (string[])[settings.Description, settings.Title, settings.DescriptionString])
            EngineLog.Error(text);
    }

    [ExecutableCommand]
    public static void SetSpellsLevel(int level) => SpellLevel = level;

    [ExecutableCommand]
    public static void SetSpellsResistance(float resistance) => SpellResist = resistance;

    private static void Cast(BattleLogicController field, SpellType spell, CreepOwner owner, NVector2 place) =>
        field.CastSpell(RecordOf(spell).SpellType, LevelInfo.NoUpgrades, place, owner, null, null);

    internal static SpellSettings RecordOf(SpellType spell) => CardData.Instance.AllSpellsIncludingDisabled.Contains(spell)
        ? SpellTypeUtil.SpellSettings(spell)!
        : throw new CommandException($"{spell} has no record.");
}
