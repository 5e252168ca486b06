using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>An arrow in the material of its side. Its texture animation uses the second row of a sprite sheet.</summary>
public sealed class ArrowProjectileView : MinionProjectileView
{
    private const int FirstFrame = 8, Frames = 8, FramesPerSecond = 30;

    [Authored(Required = true)] private Material blueMaterial;
    [Authored(Required = true)] private Material redMaterial;
    [Authored(Required = true)] private Renderer arrowMesh;

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadMaterial(blueMaterial);
        loader.LoadMaterial(redMaterial);
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        arrowMesh.SwitchMaterial(IsLeftPlayer ? blueMaterial : redMaterial);
        arrowMesh.Transform.LocalScale = arrowMesh.Transform.LocalScale with { y = 0.5f };
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        var frame = Scalar.RoundToInt(Projectile.InterpolatedTimeSinceInitialization() * FramesPerSecond) % Frames + FirstFrame;
        arrowMesh.Overrides().SetVector(ShaderParams.Sheet, new Vector4(4, 8, frame, 0));
    }
}
