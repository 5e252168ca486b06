namespace Gloamcraft.BattleView;

/// <summary>Only the player who owns the illusions sees the difference between them and the real unit.</summary>
public sealed class IllusionistMinionView : MinionView
{
    [Authored(Required = true)] private Material characterIllusionMaterial;

    public override Material? DefaultMaterial =>
        Creep is { IsIllusion: true } && Owner == ShownBattle.Current.Simulator?.UserPlayerOwner
            ? characterIllusionMaterial
            : base.DefaultMaterial;

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadMaterial(characterIllusionMaterial);
    }
}
