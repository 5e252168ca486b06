/*
 * Plays a short session with two buttons and a text field, then compares click counts, typed text
 * and, in a hidden window, pixels. Play starts the host, places the boxes, steps until they have
 * started, and sends taps, keys and a drag through the host. The boxes receive these as GUI events
 * and decide with Holds whether they are meant. One world unit is one pixel, so the same numbers
 * serve for placing, tapping and reading pixels.
 */
namespace Gloamcraft.Platform.Tests;

/// <summary>Tests a small screen with simulated input, with and without drawing.</summary>
public class ScreenWithButtonsTests
{
    /// <summary>A coloured box. Positions are in pixels from the middle of the screen.</summary>
    private class Box : Component
    {
        public Vector2 Size;
        public Color32 Color;
        protected Mesh Mesh { get; } = new();

        /// <summary>
        /// The mesh is built here and not on waking, because Place sets Size and Color only after
        /// AddComponent has returned.
        /// </summary>
        protected internal override void EngineStart()
        {
            float x = Size.x / 2, y = Size.y / 2;
            Mesh.SetPositions([new(-x, -y, 0), new(-x, y, 0), new(x, y, 0), new(x, -y, 0)]);
            Mesh.SetTriangles([0, 1, 2, 0, 2, 3]);
            Paint(Color);
            Mesh.RecalculateBounds();
            var drawn = SceneObject.AddComponent<MeshRenderer>();
            drawn.SharedMesh = Mesh;
            drawn.SharedMaterial = new Material(Shader.Find("Vorhale/GUI/Unified")!);
        }

        protected void Paint(Color32 color) => Mesh.SetColors([color, color, color, color]);

        /// <summary>
        /// Mouse positions count from the top left with y downwards, world positions from the
        /// middle with y upwards. On 1422 x 800, the point (561, 500) becomes (-150, -100). A point
        /// exactly on the edge is outside.
        /// </summary>
        protected bool Holds(Vector2 point)
        {
            var middle = Transform.Position;
            return MathF.Abs(point.x - Screen.Width / 2f - middle.x) < Size.x / 2
                && MathF.Abs(Screen.Height / 2f - point.y - middle.y) < Size.y / 2;
        }
    }

    private sealed class Button : Box
    {
        public int Clicks;
        private bool pressed;

        protected internal override void EngineGuiEvent(GuiEvent happened)
        {
            var over = Holds(happened.MousePosition);
            // A press elsewhere clears the mark, so a later release over this button does not
            // count.
            if (happened.Type == GuiEventType.MouseDown)
                pressed = over;
            else if (happened.Type == GuiEventType.MouseUp && pressed && over)
                Paint(++Clicks % 2 == 1 ? new Color32(0, 255, 0, 255) : Color);
        }
    }

    private sealed class Field : Box
    {
        private OnScreenKeyboard? keyboard;
        /// <summary>
        /// Empty until the first press on the field opens a keyboard.
        /// </summary>
        public string Text => keyboard?.Text ?? "";

        protected internal override void EngineGuiEvent(GuiEvent happened)
        {
            if (happened.Type == GuiEventType.MouseDown && Holds(happened.MousePosition))
                keyboard = OnScreenKeyboard.Open("");
        }
    }

    private static T Place<T>(float x, float y, Color32 color) where T : Box, new()
    {
        var placed = new SceneObject(typeof(T).Name).AddComponent<T>();
        placed.Transform.Position = new Vector3(x, y, 0);
        placed.Size = new Vector2(200, 60);
        placed.Color = color;
        return placed;
    }

    private static void Play(HostMode mode, int width, int height)
    {
        using var host = TestHost.Start(mode, width, height);
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        camera.Orthographic = true;
        // Half the screen's height in world units makes one unit one pixel. The height is known
        // only once the host has started.
        camera.OrthographicSize = Screen.Height / 2f;
        var yes = Place<Button>(-150, -100, new Color32(200, 0, 0, 255));
        var no = Place<Button>(150, -100, new Color32(200, 0, 0, 255));
        var field = Place<Field>(0, 100, new Color32(255, 255, 255, 255));
        // The boxes need a frame to start before they have a mesh and can be seen.
        host.Step(frames: 2);

        float x = Screen.Width / 2, y = Screen.Height / 2;
        // Taps count y downwards, so the button at height -100 is hit at y + 100.
        host.Tap(x - 150, y + 100);
        host.Tap(x, y - 100);
        // The backspace removes the last letter, which leaves "hell".
        host.Type("hello\b");
        // A press that ends outside of a button is not a click.
        host.Drag(new Vector2(x + 150, y + 100), new Vector2(x, y + 200));
        host.Step();
        Assert.Equal((1, 0, "hell"), (yes.Clicks, no.Clicks, field.Text));
        // Only the hidden window has a picture to compare.
        if (mode != HostMode.Hidden)
            return;
        var pixels = Screen.Target.ReadPixels();
        // Rows count from the bottom, so "up" is added, unlike in the taps. On 1422 x 800,
        // At(-150, -100) reads row 300, column 561.
        Color32 At(float right, float up) => pixels[(int)(y + up) * Screen.Width + (int)(x + right)];
        Assert.Equal(new Color32(0, 255, 0, 255), At(-150, -100));
        Assert.Equal(new Color32(200, 0, 0, 255), At(150, -100));
        Assert.Equal(new Color32(255, 255, 255, 255), At(0, 100));
        // The middle lies between the field and the buttons, so the black background must show.
        Assert.Equal(new Color32(0, 0, 0, 255), At(0, 0));
    }

    [Fact]
    public void Buttons_and_text_field_work_without_a_window() => Play(HostMode.None, 1422, 800);

    [DisplayTheory]
    [InlineData(1422, 800)]
    [InlineData(1280, 800)]
    [InlineData(640, 400)]
    public void Buttons_and_text_field_are_drawn_and_work_in_a_hidden_window(int width, int height) =>
        Play(HostMode.Hidden, width, height);
}
