using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Whatever the records can bring into a battle has something to be seen: a view without a template is merely invisible.
/// What a view needs of its own template, it says itself (<see cref="ICheckedContent"/>).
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
    /// A card's record learns its type, and with it the names of its view and its picture, from the name of its file.
    /// </summary>
    public static SpellType TypeOf(SpellSettings card) =>
        Array.Find(Enum.GetValues<SpellType>(), type => RecordOf(type) == card);

    /// <summary>As it stands in its file.</summary>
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

    /// <summary>What has no name is not meant to be seen.</summary>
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
