namespace Gloamcraft.Client;

/// <summary>A small part of a view's template, which the view drives.</summary>
[Shell]
public abstract class SubSpellViewBase : SceneBehaviourProxy
{
    [Authored] public bool UpdateEnabled = true;

    public BattleObjectView? ParentView { get; set; }

    public virtual void OnFirstUpdateView()
    {
    }

    public virtual void OnUpdateView(float dT)
    {
    }
}

[Shell]
public abstract class SubSpellEventChannelListener : SubSpellViewBase
{
    public enum EventChannel
    {
        None = -1,
    }

    public virtual void EventFiredOnChannel(int channel)
    {
    }
}

[Shell]
public sealed class AttachToCreep : Component
{
    public static AttachToCreep? Attach(CharacterView? creep, SceneObject effect, Bone bone) => null;
}
