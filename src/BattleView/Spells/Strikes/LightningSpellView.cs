namespace Gloamcraft.BattleView;

/// <summary>A lightning bolt that extends from the ground to the top of the screen.</summary>
public sealed class LightningSpellView : SpellView
{
    [Authored(Required = true)] private SceneObject strike;

    /// <summary>The height of the bolt in its template.</summary>
    [Authored] private float strikeHeight = 5;

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        Stretch();
        Post("GENERIC_04_START");
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        Stretch();
    }

    private void Stretch()
    {
        if (Camera.Main is not { } camera)
            return;
        var foot = strike.Transform.Position;
        var top = camera.ViewportToWorld(camera.WorldToViewport(foot) with { y = 1 });
        strike.Transform.LocalScale = new Vector3(1, (top.y - foot.y) / strikeHeight, 1);
    }
}
