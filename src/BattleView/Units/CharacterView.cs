using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The view of a unit with a body: a main renderer, its material and named bones.</summary>
public class CharacterView : CreepView
{
    /// <summary>The height of the model for which buff effects are designed.</summary>
    private const float OrdinaryHeight = 1.2f;

    [Authored] protected Material? characterMaterial;
    [Authored] protected List<BoneInfo> bones = [];

    [Authored] private Vector3 defaultBuffScale;

    /// <summary>
    /// The scale of effects on this unit. It depends on the unit's height, unless the template defines another value.
    /// </summary>
    public Vector3 DefaultBuffScale =>
        defaultBuffScale == Vector3.Zero ? Vector3.One * (Height / OrdinaryHeight) : defaultBuffScale;

    public Renderer? MeshRenderer { get; protected set; }

    /// <summary>The material of the model while the unit is alive.</summary>
    public virtual Material? DefaultMaterial => characterMaterial;

    public Material? CurrentMaterial
    {
        get => MeshRenderer?.SharedMaterial;
        set => MeshRenderer?.SwitchMaterial(value);
    }

    public override Vector3 SpinePosition => GetBone(Bone.Spine)?.Position ?? base.SpinePosition;

    public Transform? GetBone(Bone bone)
    {
        foreach (var known in bones)
        {
            if (known.Bone == bone)
                return known.Transform.OrNull();
        }

        return null;
    }

    public virtual void UpdateCreepMaterial()
    {
        if (DefaultMaterial is { } material)
            CurrentMaterial = material;
    }

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type != ViewEventType.SwitchSide)
            return;
        PaintSide();
        UpdateCreepMaterial();
        InitializeHud();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadMaterial(characterMaterial);
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        MeshRenderer = GetComponentInChildren<SkinnedRenderer>() ?? GetComponentInChildren<Renderer>();
        characterMaterial ??= CurrentMaterial;
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        UpdateCreepMaterial();
    }
}
