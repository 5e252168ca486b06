namespace Gloamcraft.Framework;

/// <summary>Sound events for frames of animation clips, stored separately from the clips.</summary>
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
