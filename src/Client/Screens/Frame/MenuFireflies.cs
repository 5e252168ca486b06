namespace Gloamcraft.Client;

/// <summary>Moving lights over the background of the menu. Each child object is one light.</summary>
public sealed class MenuFireflies : NGroup
{
    /// <summary>Multiples of the golden ratio distribute any number of lights evenly and without repeating patterns.</summary>
    private const float Spread = 0.618034f;

    [Authored(Required = true)] private NComponent firefly;
    [Authored] private int count = 16;

    private NComponent[] swarm = [];

    protected override void OnStart()
    {
        base.OnStart();
        swarm = new NComponent[count];
        for (var i = 0; i < count; i++)
            swarm[i] = GuiUtil.InstantiateNComponent(this, firefly)!;
    }

    protected override void EngineUpdate()
    {
        if (!GlobalVisible)
            return;
        for (var i = 0; i < swarm.Length; i++)
        {
            var lot = i * Spread % 1;
            var time = Clock.SceneTime * (0.2f + 0.2f * lot) + i * 7;
            swarm[i].MoveTo(
                Width * ((i + 0.5f) / count + 0.04f * MathF.Sin(time)),
                Height * (lot + 0.08f * MathF.Sin(1.7f * time)));
            swarm[i].Alpha = 0.55f + 0.45f * MathF.Sin(4 * time);
        }
    }
}
