namespace Gloamcraft.Framework;

/// <summary>Sound events at frames of clips, kept apart from the clips themselves.</summary>
public sealed class BespokeEventSettings : DataAsset
{
    [Authored] private List<AnimationClipData> animationClipData = [];

    public IReadOnlyList<AnimationClipData> CustomAnimationClipData => animationClipData;

    public sealed class AnimationClipData
    {
        public Clip? Clip;
        public List<Event> Events = [];
    }

    public sealed class Event
    {
        public int Frame;
        public string Name = "";
    }
}
