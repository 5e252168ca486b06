namespace Gloamcraft.Framework;

/// <summary>A sprite of a run-time atlas, with the number of its users.</summary>
public class DynamicSpriteData : UISpriteData
{
    public int ReferenceCount;

    /// <summary>True when the pixels were lost with the texture and were not drawn again.</summary>
    public bool SpriteLost;

    public bool IsUsed => ReferenceCount > 0;

    public void Acquire() => ReferenceCount = Math.Max(ReferenceCount, 0) + 1;

    public void Release() => ReferenceCount = Math.Max(ReferenceCount - 1, 0);

    public void Reset()
    {
        ReferenceCount = 0;
        SpriteLost = false;
    }
}
