namespace Gloamcraft.BattleView;

/// <summary>The effects that look the same on every unit.</summary>
public static class UnitEffects
{
    private const string BlueDeath = "ArtPrefabs/Effects/MinionDeath/MinionDeathBlue";
    private const string RedDeath = "ArtPrefabs/Effects/MinionDeath/MinionDeathRed";
    private const string Healing = "ArtPrefabs/Effects/Units/Heal";
    private const string Stunned = "ArtPrefabs/Effects/Units/Stun";

    public static IReadOnlyList<string> Paths { get; } = [BlueDeath, RedDeath, Healing, Stunned];

    public static SceneObject? Heal => NResources.Load<SceneObject>(Healing);

    public static SceneObject? Stun => NResources.Load<SceneObject>(Stunned);

    public static SceneObject? Death(bool left) => NResources.Load<SceneObject>(left ? BlueDeath : RedDeath);

    public static void Preload(BattleResourcesLoader loader)
    {
        foreach (var path in Paths)
            loader.LoadVfx(NResources.Load<SceneObject>(path));
        SpellClaim.Preload(loader);
    }
}
