namespace Gloamcraft.Platform;

/// <summary>Sounds are heard from where this component's object stands.</summary>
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
