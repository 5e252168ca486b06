namespace Gloamcraft.Platform.Tests;

public class FigureTests
{
    [Fact]
    public void Bodies_follow_their_bones_and_change_with_shapes()
    {
        using var stage = new Stage(("Arm.xml", """
            <Mesh>
              <Box bone="Elbow" size="1 1 1" pos="0 0.5 0"/>
              <Ball shape="Blown" grow="3 3 3"/>
            </Mesh>
            """));
        var figure = new SceneObject("Figure");
        var elbow = new SceneObject("Elbow", figure);
        var renderer = figure.AddComponent<SkinnedRenderer>();
        renderer.SharedMesh = Content.Load<Mesh>("Arm");
        elbow.Transform.LocalPosition = new Vector3(5, 0, 0);
        renderer.SetShape("Blown", 50);
        var drawn = renderer.DrawnMesh!;
        drawn.RecalculateBounds();

        Assert.Equal(5.5f, drawn.Bounds.Max.x, 3);
        Assert.Equal(-1, drawn.Bounds.Min.y, 3);

        renderer.SharedMesh = new Mesh();
        Assert.Equal(0, renderer.DrawnMesh!.Triangles.Length);
        Assert.Empty(stage.Logged);
    }

    [Fact]
    public void Particles_live_their_time_and_trails_end()
    {
        using var stage = new Stage(("Sparks.xml", """
            <Object name="Sparks">
              <ParticleSystem burst="10" rate="0" duration="0.1" life="0.5 0.5"/>
              <TrailRenderer time="0.5"/>
            </Object>
            """));
        var sparks = Content.Clone(Content.Load<SceneObject>("Sparks")!);
        var particles = sparks.GetComponent<ParticleSystem>()!;
        stage.Step();
        Assert.Equal(10, particles.ParticleCount);
        for (var i = 0; i < 4; i++)
        {
            sparks.Transform.Position += Vector3.Right;
            stage.Step();
        }

        Assert.NotNull(sparks.GetComponent<TrailRenderer>()!.DrawnMesh);
        Assert.True(sparks.GetComponent<TrailRenderer>()!.Bounds.Size.x > 3);
        stage.Step(0.1, 6);
        Assert.Equal(0, particles.ParticleCount);
        Assert.False(particles.IsPlaying);
    }
}
