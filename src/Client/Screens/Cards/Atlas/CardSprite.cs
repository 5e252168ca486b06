namespace Gloamcraft.Client;

/// <summary>A card picture from the battle's card atlas. It can be drawn in grey, and can be filled clockwise.</summary>
public class CardSprite : UIImageWidget
{
    private const float SmallestSine = 0.001f;

    private static readonly Vector4 Complete = new(0f, 1f, 0f, 0f);

    /// <summary>If it is not set, the nearest one above this object is used.</summary>
    [Authored] private EmbeddedDrawCall? embeddedDrawCall;

    private string? spriteName;
    private float grayOut;

    public EmbeddedDrawCall? EmbeddedDrawCall => embeddedDrawCall ??= GetComponentInParents<EmbeddedDrawCall>();

    /// <summary>Always the panel of its own draw call, whatever value is assigned.</summary>
    public override UIBasePanel? Panel
    {
        get => EmbeddedDrawCall;
        set => base.Panel = EmbeddedDrawCall;
    }

    public override Material? material => EmbeddedDrawCall.OrNull()?.Material;

    public string? SpriteName
    {
        get => spriteName;
        set
        {
            if (value == spriteName)
                return;
            spriteName = value;
            MarkAsChanged(true);
        }
    }

    public float GrayOut
    {
        get => grayOut;
        set
        {
            if (value == grayOut)
                return;
            grayOut = value;
            MarkAsChanged(false);
        }
    }

    /// <summary>
    /// The shader values for the clockwise filling: the direction of the hand, and the half of the circle in which it is.
    /// </summary>
    public Vector4 Progress { get; private set; } = Complete;

    public void SetProgress(float progress)
    {
        var vector = progress >= 1f ? Complete : HandAt(2f * MathF.PI * progress);
        if (vector.Equals(Progress))
            return;
        Progress = vector;
        MarkAsChanged(false);
    }

    public override UISpriteData? GetSpriteData() => (EmbeddedDrawCall as CardDrawCall)?.Atlas?.Get(spriteName);

    private Vector4 HandAt(float angle)
    {
        var sine = MathF.Sin(angle) * Width / Height;
        var cosine = MathF.Cos(angle);
        var side = sine >= 0f ? 1f : -1f;
        // If the hand pointed straight down, it would belong to neither half.
        if (cosine < 0f && MathF.Abs(sine) < SmallestSine)
            sine = side * SmallestSine;
        return new Vector4(sine, cosine, side, MathF.Max(side, 0f));
    }
}
