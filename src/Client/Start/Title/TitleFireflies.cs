/*
 * Animates a swarm of small squares that share one mesh. The first Fill builds the arrays, texture
 * corners and triangles; after that, each frame only moves the lights and writes positions and
 * colours back to the mesh. The arrays run in parallel: light i owns places[i], speeds[i] and the
 * vertices from i * 4 to i * 4 + 3.
 */
namespace Gloamcraft.Client;

/// <summary>Moving lights on the title screen. They avoid the pointer, and scatter when it is pressed.</summary>
public sealed class TitleFireflies : TitleLayer
{
    [Authored(Required = true)] private Texture? picture;
    [Authored] private int count = 70;
    [Authored] private float size = 0.03f;

    private Vector2[] places = [];
    private Vector2[] speeds = [];
    private Vector3[] positions = [];
    private Color32[] colors = [];

    protected override Material MakeMaterial() => MaterialOf(picture);

    protected override void Fill()
    {
        if (places.Length == 0)
            Begin();
    }

    protected override void EngineUpdate()
    {
        // Must come first: in the first frame the base calls Fill, which creates the arrays used
        // below.
        base.EngineUpdate();
        var aspect = (float)Screen.Width / Screen.Height;
        // Converts pixels to the layer's coordinates: at 1920 x 1080 the top right corner becomes
        // about (0.89, 0.5).
        var pointer = Input.PointerPosition / Screen.Height - new Vector3(aspect / 2, 0.5f, 0);
        var push = Input.WentDown(0) ? 1.6f : Input.IsHeld(0) ? 0.05f : 0.012f;
        for (var i = 0; i < places.Length; i++)
        {
            Move(i, pointer, push, aspect);
            Draw(i);
        }
        Mesh.SetPositions(positions);
        Mesh.SetColors(colors);
    }

    private void Begin()
    {
        places = new Vector2[count];
        speeds = new Vector2[count];
        positions = new Vector3[count * 4];
        colors = new Color32[count * 4];
        var corners = new Vector2[count * 4];
        var triangles = new int[count * 6];
        for (var i = 0; i < count; i++)
        {
            // Multiples of these irrational numbers distribute the lights evenly without random numbers.
            places[i] = new Vector2((i * 0.754878f % 1 - 0.5f) * 2.2f, i * 0.569840f % 1 - 0.5f);
            new Vector2[] { new(0, 0), new(0, 1), new(1, 1), new(1, 0) }.CopyTo(corners, i * 4);
            new[] { i * 4, i * 4 + 1, i * 4 + 2, i * 4, i * 4 + 2, i * 4 + 3 }.CopyTo(triangles, i * 6);
        }
        Mesh.SetPositions(positions);
        Mesh.SetTexCoords(0, corners);
        Mesh.SetTriangles(triangles);
        Mesh.Bounds = new Bounds(default, new Vector3(4, 2, 1));
    }

    private void Move(int i, Vector2 pointer, float push, float aspect)
    {
        var time = Clock.GameTime;
        var wander = new Vector2(MathF.Sin(time * 0.31f + i * 2.4f), MathF.Cos(time * 0.43f + i * 1.7f)) * 0.02f;
        var away = places[i] - pointer;
        // The old speed decays exponentially with the frame time, to about 14% after one second.
        // The push is zero exactly at the pointer, strongest about 0.09 screen heights away (1 /
        // √120), and fades beyond that.
        speeds[i] = speeds[i] * MathF.Exp(-Clock.FrameTime * 2) + away * (push / (1 + away.SquaredLength * 120)) / 2;
        var place = places[i] + (wander + speeds[i]) * Clock.FrameTime;
        place.x = Wrap(place.x, aspect / 2 + size);
        place.y = Wrap(place.y, 0.5f + size);
        places[i] = place;
    }

    /// <summary>
    /// A light that leaves on one side comes back on the other. The edge lies a full size outside
    /// the screen and a square reaches at most half a size from its centre, so the jump is not
    /// visible.
    /// </summary>
    private static float Wrap(float value, float edge) => value > edge ? -edge : value < -edge ? edge : value;

    private void Draw(int i)
    {
        var glow = 0.5f + 0.5f * MathF.Sin(Clock.GameTime * (0.8f + i % 7 * 0.13f) + i);
        var half = size * (0.35f + 0.65f * (i % 5 / 4f)) / 2;
        var place = places[i];
        positions[i * 4] = new Vector3(place.x - half, place.y - half, 0);
        positions[i * 4 + 1] = new Vector3(place.x - half, place.y + half, 0);
        positions[i * 4 + 2] = new Vector3(place.x + half, place.y + half, 0);
        positions[i * 4 + 3] = new Vector3(place.x + half, place.y - half, 0);
        // Alpha runs from 40 to 255, so a light never vanishes completely; a glow of 0.5 gives 93.
        colors.AsSpan(i * 4, 4).Fill(new Color32(255, 255, 255, (byte)(40 + 215 * glow * glow)));
    }
}
