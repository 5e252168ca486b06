/*
 * Tests particle systems, trails, lights and effect groups on an object that Show builds from
 * markup. Show has to come first in a test, because it fills the stage and effect fields that
 * Step, SeenFrom and System read. Time moves when Step advances the stage by frames of 0.1
 * seconds, so the expected counts follow from the frame numbers. Appearance is checked by
 * rendering with a temporary camera in SeenFrom and measuring the drawn mesh. Dispose fails a test
 * that left messages in the stage's log.
 */
namespace Gloamcraft.Platform.Tests;

public sealed class EffectTests : IDisposable
{
    /// <summary>
    /// Attributes for a single particle of size 1 that lives one second and has no speed of its
    /// own. The trailing space lets a test append further attributes directly.
    /// </summary>
    private const string One = """burst="1" rate="0" shape="Point" speed="0 0" size="1 1" life="1 1" startRotation="0 0" """;

    private Stage? stage;
    private SceneObject effect = null!;

    private ParticleSystem System => effect.GetComponent<ParticleSystem>()!;

    public void Dispose()
    {
        // The log is taken before disposal and checked after it, so a failed check cannot leave
        // the stage open. The stage is null if a test failed before Show had set it.
        var logged = stage?.Logged;
        stage?.Dispose();
        Assert.Empty(logged ?? []);
    }

    [Fact]
    public void Particles_start_after_their_delay_and_end_after_their_lifetime()
    {
        // After 0.2 s the delay still runs. After 0.5 s emission is over (0.25 + 0.2 = 0.45) and
        // has given 10 + 20 × 0.2 = 14 particles, or 13 with rounding. The last one ends by 0.95
        // s, before the final check at 1.1 s.
        Show("""<ParticleSystem delay="0.25" burst="10" rate="20" duration="0.2" life="0.5 0.5"/>""");
        Step(2);
        Assert.Equal(0, System.ParticleCount);
        Step(3);
        Assert.InRange(System.ParticleCount, 13, 14);
        Assert.False(System.IsPlaying);
        Step(6);
        Assert.Equal(0, System.ParticleCount);
    }

    [Fact]
    public void Particle_system_continues_while_invisible_and_restarts_after_a_stop()
    {
        Show($"<ParticleSystem {One}/><ParticleRenderer/>");
        effect.GetComponent<Renderer>()!.EngineEnabled = false;
        Step();
        Assert.Equal(1, System.ParticleCount);
        System.Stop();
        Step();
        Assert.Equal(1, System.ParticleCount);
        // The old particle would live until about 1 s, so a count of one here means that Play does
        // not add its burst to what is left.
        System.Play();
        Step();
        Assert.Equal(1, System.ParticleCount);
    }

    [Theory]
    [InlineData(true, 5)]
    [InlineData(false, 0)]
    public void Only_local_particles_move_with_their_object(bool local, float x)
    {
        Show($"""<ParticleSystem {One} local="{local}"/><ParticleRenderer/>""");
        Step();
        // No frame follows the move, so the mesh must take the object's new position when it is
        // drawn.
        effect.Transform.Position = new Vector3(5, 0, 0);
        Assert.Equal(x, SeenFrom(Vector3.Back).Bounds.center.x, 3);
    }

    [Theory]
    [InlineData("", "0 0 -1", "1 1 0")]
    [InlineData("", "1 0 0", "0 1 1")]
    [InlineData("""facing="Flat" proportions="3 1" """, "0 1 -1", "3 0 1")]
    [InlineData("""facing="Upright" proportions="1 4" """, "1 1 0", "0 4 1")]
    [InlineData("""facing="Stretched" stretch="0.5" """, "0 0 -1", "2 1 0")]
    public void Particles_face_the_camera_that_draws_them(string looks, string from, string size)
    {
        // The velocity matters for the stretched case, where the length along x becomes 1 + 2 ×
        // 0.5 = 2. In the rows without a facing, the expected size is zero along the axis of view.
        Show($"""<ParticleSystem {One} velocity="2 0 0"/><ParticleRenderer {looks}/>""");
        Step();
        Assert.True((Vector3.Parse(size) - SeenFrom(Vector3.Parse(from)).Bounds.Size).Length < 0.01f);
    }

    [Fact]
    public void Lights_of_an_effect_are_merged_into_one_long_light()
    {
        // Curves are lists of time and value, so this alpha is 1 from the start and the strength
        // equals the shine of 2.
        Show($"""<ParticleSystem {One} shine="2" startColor="#ff0000" alphaOverLife="0 1"/>""");
        Assert.Equal(0, System.Shine().Strength);
        Step();
        var light = System.Shine();
        Assert.Equal((2, 0), (light.Strength, light.HalfLength));

        // Strengths add up to 4, while place and colour are averaged by strength: (0 × 2 + 6 × 2)
        // / 4 = 3. The half length must reach from there to both lights, so it is at least 3.
        light.Add(new Vector3(6, 0, 0), 0, Color.Blue, 2);
        Assert.Equal((4, new Vector3(3, 0, 0), new Color(0.5f, 0, 0.5f)), (light.Strength, light.Place, light.Color));
        Assert.InRange(light.HalfLength, 3, 6);
    }

    [Fact]
    public void Particle_distorts_the_picture_at_its_position_during_its_lifetime()
    {
        Show($"""<ParticleSystem {One} push="0.5" velocity="2 0 0" sizeOverLife="0 0, 1 6" alphaOverLife="0 1"/>""");
        Assert.Equal(0, System.Wave().Strength);
        Step(5);
        var (place, radius, strength) = System.Wave();
        Assert.Equal(0.5f, strength);
        // At age t the particle is at x = 2t and its size is 6t, so its radius is 3t and the ratio
        // is 1.5 whatever the exact age.
        Assert.InRange(radius / place.x, 1.49f, 1.51f);

        // Pushing is static and so shared by all systems; an inactive effect has to leave it.
        Assert.Equal(1, ParticleSystem.Pushing.Length);
        effect.Active = false;
        Assert.Equal(0, ParticleSystem.Pushing.Length);
    }

    [Fact]
    public void Effect_group_tints_its_particles_and_ends_held_ones()
    {
        Show($"""
            <EffectGroup tint="#ffff00"/>
            <ParticleSystem {One} holdAt="0.5" colorOverLife="0 #000000, 1 #00ffff"/><ParticleRenderer/>
            """);
        // Three seconds exceed the lifetime, but the particle is held at half its life. The
        // gradient gives (0, 0.5, 0.5) there and the yellow tint removes the blue, which leaves
        // green at about 127.5.
        Step(30);
        var color = SeenFrom(Vector3.Back).Colors[0];
        Assert.Equal((0, 0), (color.r, color.b));
        Assert.InRange(color.g, 127, 128);
        // Ending emission releases the held particle, which then has 0.5 s left to live.
        effect.GetComponent<EffectGroup>()!.Emission = false;
        Step(6);
        Assert.Equal(0, System.ParticleCount);
    }

    [Fact]
    public void States_start_and_stop_the_effect_groups_that_name_them()
    {
        Show($"""
            <StateMachine machine="Cues"/><EffectGroup stopOn="End"/><ParticleSystem {One} holdAt="0.5"/>
            <Object name="Next"><EffectGroup playOn="Start"/><ParticleSystem {One}/></Object>
            """);
        var next = effect.Transform.Find("Next")!.SceneObject.GetComponent<ParticleSystem>()!;
        System.Play();
        Step(20);
        Assert.Equal((1, 0), (System.ParticleCount, next.ParticleCount));
        effect.GetComponent<StateMachine>()!.SetTrigger("End");
        effect.GetComponent<StateMachine>()!.SetTrigger("Start");
        // Within 0.7 s the released particle uses up its remaining 0.5 s, while the new one has
        // not reached its full second.
        Step(7);
        Assert.Equal((0, 1), (System.ParticleCount, next.ParticleCount));
    }

    [Fact]
    public void Landing_particle_stays_where_it_reached_the_ground()
    {
        Show($"""<ParticleSystem {One} velocity="7 -7 0" lands="true"/>""");
        effect.Transform.Position = Vector3.Up;
        // From height 1 the particle reaches the ground after 1/7 s, at x = 1. That is between two
        // frames, so the landing point has to be calculated and not taken from a frame's position.
        Step(6);
        Assert.Equal(0, (System.Particles[0].Position - Vector3.Right).Length, 3);
    }

    [Fact]
    public void Trail_faces_the_camera_and_ends_after_its_time()
    {
        Show("""<TrailRenderer time="0.5" startWidth="1"/>""");
        // The object moves before each step, one unit per 0.1 s, so the trail has several points
        // within its time of 0.5 s.
        for (var i = 0; i < 5; i++, Step())
            effect.Transform.Position += Vector3.Right;
        Assert.Equal(1, SeenFrom(Vector3.Back).Bounds.Size.y, 2);
        Assert.Equal(1, SeenFrom(Vector3.Up).Bounds.Size.z, 2);
        Assert.True(effect.GetComponent<Renderer>()!.Bounds.Size.x > 3);
        Step(7);
        Assert.Equal(0, SeenFrom(Vector3.Up).Bounds.Size.x, 2);
    }

    [Fact]
    public void Running_effect_allocates_nothing()
    {
        // The rate yields 40 particles per frame, so the maximum is reached at once and the
        // buffers stop growing.
        Show("""<ParticleSystem loop="true" burst="5" rate="400" swirl="90" maximum="40"/><ParticleRenderer/>""");
        var renderer = effect.GetComponent<Renderer>()!;
        var eye = new Viewpoint(Vector3.Back, Vector3.Right, Vector3.Up, Vector3.Forward, false);
        long Run()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 30; i++)
            {
                ((IAnimated)System).Animate(0.1f);
                _ = renderer.Bounds;
                renderer.Face(eye);
            }

            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        // The first run may allocate while buffers grow and code is compiled; the second one is
        // measured.
        Run();
        Assert.Equal(0, Run());
    }

    /// <summary>
    /// Call this once per test, since Dispose knows just the latest stage. The second content file
    /// is the state machine that markup can name as Cues.
    /// </summary>
    private void Show(string components)
    {
        stage = new Stage(
            ("Effect.xml", $"""<Object name="Effect">{components}</Object>"""),
            ("Cues.xml", """<Machine><On trigger="End"><CueEffects/></On><On trigger="Start"><CueEffects/></On></Machine>"""));
        effect = Content.Clone(Content.Load<SceneObject>("Effect")!);
    }

    private void Step(int frames = 1) => stage!.Step(0.1, frames);

    /// <summary>
    /// The direction points from the effect to the camera, which stands 50 units from the centre of
    /// the bounds and looks back.
    /// </summary>
    private Mesh SeenFrom(Vector3 direction)
    {
        var renderer = effect.GetComponent<Renderer>()!;
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        // The disabled camera takes no part in the stage's own frames and is rendered by hand
        // below.
        camera.EngineEnabled = false;
        camera.Transform.Position = renderer.Bounds.center + direction.Normalized * 50;
        camera.Transform.Rotation = Quaternion.Look(-direction);
        camera.Render();
        renderer.DrawnMesh!.RecalculateBounds();
        return renderer.DrawnMesh;
    }
}
