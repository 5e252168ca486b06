namespace Gloamcraft.Client;

/// <summary>
/// A card's picture out of the battle's card atlas. It can lose its colour, and light up like the face of a clock.
/// </summary>
public class CardSprite : UIImageWidget
{
    private const float SmallestSine = 0.001f;

    private static readonly Vector4 Complete = new(0f, 1f, 0f, 0f);

    /// <summary>Without one, the nearest above.</summary>
    [Authored] private EmbeddedDrawCall? embeddedDrawCall;

    private string? spriteName;
    private float grayOut;

    public EmbeddedDrawCall? EmbeddedDrawCall => embeddedDrawCall ??= GetComponentInParents<EmbeddedDrawCall>();

    /// <summary>Whichever panel it is given, its own draw call draws it.</summary>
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

    /// <summary>For the shader: the direction of the clock's hand, and on which half of the face it stands.</summary>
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
        var (sine, cosine) = (MathF.Sin(angle) * Width / Height, MathF.Cos(angle));
        var side = sine >= 0f ? 1f : -1f;
        // Straight down, the hand would belong to neither half.
        if (cosine < 0f && MathF.Abs(sine) < SmallestSine)
            sine = side * SmallestSine;
        return new Vector4(sine, cosine, side, MathF.Max(side, 0f));
    }
}
