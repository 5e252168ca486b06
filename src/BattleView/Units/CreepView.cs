using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The view of anything that has health: minions, towers and wizards.</summary>
public partial class CreepView : UnitView
{
    /// <summary>
    /// The model of the right side is mirrored and not rotated, so that both sides show the same side of the model to the
    /// camera.
    /// </summary>
    [Authored] public bool NegativeScaleEnabled = true;

    /// <summary>The point at which the unit's projectiles start.</summary>
    [Authored] public SceneObject? ProjectileExitPoint;

    private Transform? overrideTransform;

    public Creep? Creep { get; private set; }

    public virtual Vector3 RootPosition => Transform.Position;

    public override float Height => base.Height * Scale;

    public override float LaneSortingFactor => base.LaneSortingFactor * Scale;

    private float Scale => Creep == null ? 1 : (float)Creep.CurrentScale;

    /// <summary>From now on the view follows the transform and not its unit.</summary>
    public void OverrideWithTransform(Transform leader)
    {
        Transform.Rotation = leader.Rotation;
        Transform.Position = leader.Position;
        overrideTransform = leader;
    }

    /// <summary>Ends the override. If a transform is given, this only happens if it is still the active one.</summary>
    public void ResetOverride(Transform? leader = null)
    {
        if (leader == null || leader == overrideTransform)
            overrideTransform = null;
    }

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type == ViewEventType.Decay)
            healthBar.OrNull()?.AnimateHealthLoss();
    }

    public override void Deactivate()
    {
        ReadyToDie();
        base.Deactivate();
        ResetOverride();
    }

    public override void Dispose()
    {
        base.Dispose();
        StopAllTimers();
        UnsubscribeAll();
        UpdateHud();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(attackEffect);
    }

    protected override void OnDataChanged()
    {
        base.OnDataChanged();
        Creep = (Creep?)Data;
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        InitializeHud();
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        SoundLike(Creep!);
        AudioSystem.PostEvent("MINION_SPAWN", SceneObject);
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        UpdateHud();
        HandleHealthChanges();
    }

    protected override void UpdateInitialRotation()
    {
        ResetOverride();
        Transform.Forward = NegativeScaleEnabled ? Vector3.Right : SideForward;
    }

    protected override void SyncPosition()
    {
        if (overrideTransform.Alive())
            Transform.Position = ClampToGrid(overrideTransform.Position);
        else
            base.SyncPosition();
    }

    /// <summary>Sounds that are played on this object from now on use the variant for this type of unit.</summary>
    protected void SoundLike(Creep creep) =>
        AudioSystem.SetSwitch(GuiAudioSettingsZL.MinionTypeSwitchGroup, UnitTypeLookup.ToStringLookup(creep.Type), SceneObject);

    private Vector3 ClampToGrid(Vector3 position)
    {
        var half = (float)Creep!.Controller!.Grid.Width / 2;
        return position with { x = Scalar.Clamp(position.x, -half, half) };
    }
}
