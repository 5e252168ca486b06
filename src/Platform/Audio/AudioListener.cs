namespace Gloamcraft.Platform;

/// <summary>The position from which sounds are heard is that of this component's object.</summary>
public sealed class AudioListener : Component
{
    internal static AudioListener? Current { get; private set; }

    protected internal override void EngineEnable() => Current = this;

    protected internal override void EngineDisable()
    {
        if (Current == this)
            Current = null;
    }
}
