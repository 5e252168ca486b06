using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>A unit with a body: a main renderer, its material, and named bones.</summary>
public class CharacterView : CreepView
{
    /// <summary>Of the figure for which buffs are drawn.</summary>
    private const float OrdinaryHeight = 1.2f;

    [Authored] protected Material? characterMaterial;
    [Authored] protected List<BoneInfo> bones = [];

    [Authored] private Vector3 defaultBuffScale;

    /// <summary>By how much effects grow on this unit; by its height, unless its template says otherwise.</summary>
    public Vector3 DefaultBuffScale =>
        defaultBuffScale == Vector3.Zero ? Vector3.One * (Height / OrdinaryHeight) : defaultBuffScale;

    public Renderer? MeshRenderer { get; protected set; }

    /// <summary>What the model wears while it lives.</summary>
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
