namespace Gloamcraft.Client;

/// <summary>Follows the pointer smoothly. The layers of the title screen move with it, and near layers move more.</summary>
public sealed class TitleSway : Component
{
    private const float Softness = 0.35f;

    /// <summary>From -1 to 1 on both axes, with y pointing up.</summary>
    public Vector2 Value { get; private set; }

    protected override void EngineUpdate()
    {
        var pointer = Input.PointerPosition;
        var wanted = pointer == default
            ? default
            : new Vector2(Scalar.Clamp01(pointer.x / Screen.Width) * 2 - 1, Scalar.Clamp01(pointer.y / Screen.Height) * 2 - 1);
        Value = Vector2.Lerp(Value, wanted, 1 - MathF.Exp(-Clock.FrameTime / Softness));
    }
}
