using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A unit with a body: a main renderer, its material, and named bones.</summary>
public class CharacterView : CreepView
{
    [Authored] protected Material? characterMaterial;
    [Authored] protected List<BoneInfo> bones = [];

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
