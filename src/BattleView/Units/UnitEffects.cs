namespace Gloamcraft.BattleView;

/// <summary>Effects that look the same for all units and cards.</summary>
public static class UnitEffects
{
    private const string BlueDeath = "ArtPrefabs/Effects/MinionDeath/MinionDeathBlue";
    private const string RedDeath = "ArtPrefabs/Effects/MinionDeath/MinionDeathRed";
    private const string Healing = "ArtPrefabs/Effects/Units/Heal";
    private const string Stunned = "ArtPrefabs/Effects/Units/Stun";
    private const string CardTaken = "ArtPrefabs/Effects/Units/Taken";
    private const string HeavyLanding = "ArtPrefabs/Effects/Units/Landing";

    public static IReadOnlyList<string> Paths { get; } = [BlueDeath, RedDeath, Healing, Stunned, HeavyLanding, CardTaken];

    public static SceneObject? Heal => NResources.Load<SceneObject>(Healing);

    public static SceneObject? Stun => NResources.Load<SceneObject>(Stunned);

    public static SceneObject? Landing => NResources.Load<SceneObject>(HeavyLanding);

    public static SceneObject? Taken => NResources.Load<SceneObject>(CardTaken);

    public static SceneObject? Death(bool left) => NResources.Load<SceneObject>(left ? BlueDeath : RedDeath);

    public static void Preload(BattleResourcesLoader loader)
    {
        foreach (var path in Paths)
            loader.LoadVfx(NResources.Load<SceneObject>(path));
        SpellClaim.Preload(loader);
    }
}
