using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A component that performs one task for the view of its template. The view updates it until it is disposed.</summary>
public abstract class SubSpellViewBase : SceneBehaviourProxy
{
    [Authored] public bool UpdateEnabled = true;

    private BattleObjectView? parentView;

    public BattleObjectView? ParentView
    {
        get => parentView.OrNull();
        set
        {
            if (value == parentView)
                return;
            parentView = value;
            if (value.Alive())
                OnParentViewChanged();
        }
    }

    /// <summary>
    /// The unit on which this component works: the unit shown by the view, or the first target of the view's spell.
    /// </summary>
    public virtual CreepView? AssignedTo => (ParentView ??= SceneObject.GetComponentInParents<BattleObjectView>()) switch
    {
        CreepView unit => unit,
        { Data: Spell { SingleTarget: { } target } } view => BattleObjectView.ViewController?.GetCreepView(target).OrNull(),
        _ => null,
    };

    public virtual void OnFirstUpdateView()
    {
    }

    public virtual void OnUpdateView(float dT)
    {
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        ParentView ??= SceneObject.GetComponentInParents<BattleObjectView>();
    }

    protected virtual void OnParentViewChanged()
    {
    }
}
