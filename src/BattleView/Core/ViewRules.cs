using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Checks that everything that records can bring into a battle has a template, because a view without one would be invisible.
/// The requirements of individual views are checked by the views (<see cref="ICheckedContent"/>).
/// </summary>
public static class ViewRules
{
    public static void Check(object value, Action<object, string> report)
    {
        switch (value)
        {
            case CreepMechanicsSettings { UnitType: not (UnitType.Undefined or UnitType.Wizard) } unit:
                Check(unit, message => report(unit, message));
                break;
            case SpellSettings card:
                Check(card, message => report(card, message));
                break;
            case ArenaSettings arenas:
                foreach (var arena in arenas.ArenaInfos.DistinctBy(arena => arena.BattlegroundName))
                    CheckBattleground(arena.BattlegroundName, message => report(arena, message));
                break;
            case GeneralBattleSettings general:
                CheckShared(message => report(general, message));
                break;
        }
    }

    /// <summary>
    /// A card's type is derived from the file name of its record. The names of its view and its picture depend on the type.
    /// </summary>
    public static SpellType TypeOf(SpellSettings card) =>
        Array.Find(Enum.GetValues<SpellType>(), type => RecordOf(type) == card);

    /// <summary>The record as it is stored in its file.</summary>
    public static SpellSettings? RecordOf(SpellType type) =>
        Content.Load<SpellSettings>($"GameMechanics/Spells/{type.ToStringLookup()}SpellSettings");

    private static void Check(CreepMechanicsSettings unit, Action<string> report)
    {
        var view = Expect<MinionView>(ViewableBattleObject.MinionFolder, unit.UnitType.ToString(), report);
        var projectile = unit.AttackSettings?.ProjectileName;
        Expect<ProjectileView>(ViewableBattleObject.ProjectileFolder, projectile, report);
        if (!string.IsNullOrEmpty(projectile) && view is { ProjectileExitPoint: null })
            report($"The unit shoots, but '{view.Name}' has no ProjectileExitPoint.");
    }

    private static void Check(SpellSettings card, Action<string> report)
    {
        card.SpellType = TypeOf(card);
        if (card.CreateSpell() is { TemplatePath: { } folder } spell)
            Expect<SpellView>(folder, spell.Name, report);
        Expect<ProjectileView>(ViewableBattleObject.ProjectileFolder, card.ProjectileName, report);
        Expect<CastSpellView>(ViewableBattleObject.CastingTemplatesFolder, card.CastingTemplateName, report);
    }

    private static void CheckBattleground(string name, Action<string> report)
    {
        if (!Scenes.Exists(name))
            report($"There is no scene for the battleground '{name}'.");
        Expect<CreepView>(ViewableBattleObject.WizardFolder, name, report);
        Expect<WizardDefenseTowerView>(ViewableBattleObject.TowersFolder, "WizardDefenseTower_" + name, report);
    }

    private static void CheckShared(Action<string> report)
    {
        Expect<BattleResourcesLoader>(BattleResourcesLoader.TemplatePath, report);
        Expect<HealthBarHudRenderer>(CreepView.HealthBarTemplatePath, report);
        Expect<SpawnerView>(ViewableBattleObject.SpawnerFolder, nameof(Spawner), report);
        Expect<GraveView>(ViewableBattleObject.GraveFolder, nameof(Grave), report);
        foreach (var path in UnitEffects.Paths)
            Expect<Transform>(path, report);
    }

    /// <summary>An object without a name is not meant to be visible.</summary>
    private static T? Expect<T>(string folder, string? name, Action<string> report)
        where T : Component => string.IsNullOrEmpty(name) ? null : Expect<T>(ViewPool.TemplatePath(folder, name), report);

    private static T? Expect<T>(string path, Action<string> report)
        where T : Component
    {
        var template = Content.Load<SceneObject>(path);
        var found = template?.GetComponent<T>();
        if (found == null)
            report(template == null ? $"The template '{path}' is missing." : $"The root of '{path}' has no {typeof(T).Name}.");
        return found;
    }
}
