using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A circle that follows the target of a spell until the spell acts.</summary>
public sealed class SingleTargetPrecastView : SceneBehaviourProxy
{
    private const string TemplatePath = "ArtPrefabs/Casting/Precast/SingleTargetPrecastEffect";
    private const float LifeTime = 2;

    [Authored(Required = true)] private AnimateScale animateScale;

    private Creep? target;

    public static SingleTargetPrecastView Create(Creep creep, float radius)
    {
        var view = NTools.InstantiateTemplate(null, TemplatePath).GetComponent<SingleTargetPrecastView>()!;
        view.Transform.Position = creep.ViewPosition.ToWorldPosition(0);
        view.target = creep;
        view.animateScale.StartScale = Vector3.One * radius;
        view.InvokeAfterSeconds(LifeTime, view.SceneObject.Destroy);
        return view;
    }

    protected override void EngineLateUpdate()
    {
        if (target != null)
            Transform.Position = target.GetWorldPosition();
    }
}
