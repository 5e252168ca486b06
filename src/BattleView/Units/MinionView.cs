using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The view of a summoned unit.</summary>
public partial class MinionView : CharacterView
{
    [Authored] public SceneObject? SpawnVFX;
    [Authored] public float SpawnVFXDuration;

    /// <summary>Shown where a unit appears that this one has transformed.</summary>
    [Authored] public SceneObject? TransmuteEffect;
    [Authored] private float transmuteEffectDuration;

    private CreepAnimationAddon? animationAddon;
    private Vector3 originalScale;
    private bool deathAnimationCancelled;
    private SceneObject? stunEffect;
    private BlobMesh? stand;

    public MinionView() => UnitPlacement = new UnitPlacement(this);

    internal UnitPlacement UnitPlacement { get; }

    internal UnitGroupBadge Badge { get; set; }

    /// <summary>The share of its normal size. Units shrink after a battle.</summary>
    internal float Size { get; set; } = 1;

    public override float Height => base.Height * LaneScaleFactor;

    /// <summary>Units in the far lane are drawn slightly larger to compensate for the perspective.</summary>
    private float LaneScaleFactor => (Creep?.Lane is { } lane ? MathF.Sign((float)lane.Position) : (int?)null) switch
    {
        > 0 => BattleSettings.TopLaneMinionScale,
        0 => BattleSettings.MiddleLaneMinionScale,
        < 0 => BattleSettings.BottomLaneMinionScale,
        null => 1,
    };

    /// <summary>The unit disappears without a death animation, because it is consumed or turns into another unit.</summary>
    public void CancelDeathAnimation() => deathAnimationCancelled = true;

    public void FreezeAnimation() => animationAddon?.FreezeAnimation();

    /// <summary>Applies only the scale of the lane, without mirroring. Used for previews.</summary>
    public void ResetScale() => Transform.LocalScale = originalScale * LaneScaleFactor;

    /// <summary>A visible unit already needs its marker and its health bar before its first update.</summary>
    public override void UpdateBeforeFirstAct(float dT)
    {
        base.UpdateBeforeFirstAct(dT);
        UpdateWeight(dT);
        SyncPosition();
        UpdateHud();
        UpdateHighlight(null);
    }

    /// <summary>The marker under the unit shows its side, its health and whether the player's spell would hit it.</summary>
    public override void UpdateHighlight(Spell? aimedSpell)
    {
        base.UpdateHighlight(aimedSpell);
        if (DeathAnimationStarted)
        {
            stand.OrNull()?.Look = default;
            return;
        }

        var isAimedAt = aimedSpell != null && Creep != null && aimedSpell.WouldHit(Creep);
        stand.OrNull()?.Look = new Vector4(
            IsLeftPlayer ? 1 : -1, (float)(Creep?.CurrentHealthPercent ?? NFloat.Zero), isAimedAt ? 1 : 0, 0);
    }

    public override void OnViewEvent(ViewEvent viewEvent)
    {
        base.OnViewEvent(viewEvent);
        if (viewEvent.Type == ViewEventType.Transmute)
            Transmute((TransmuteEventData)viewEvent.Data!);
    }

    public override void Deactivate()
    {
        ShowStun(false);
        if (deathAnimationCancelled)
        {
            ReadyToDie();
            Dispose();
        }
        else if (!DeathAnimationStarted)
        {
            animationAddon?.PlayDeathAnimation();
            VFXPool.Instance.Show(chips, ChipsSeconds, Transform.Position);
            base.Deactivate();
        }
    }

    public override void Dispose()
    {
        ShowStun(false);
        animationAddon?.OnDispose();
        base.Dispose();
    }

    public override void OnBattleEnded(BattleEndArgs? args)
    {
        base.OnBattleEnded(args);
        FreezeAnimation();
    }

    public override void PreloadDependencies(BattleResourcesLoader loader)
    {
        base.PreloadDependencies(loader);
        loader.LoadVfx(TransmuteEffect);
        loader.LoadVfx(SpawnVFX);
        loader.LoadVfx(chips);
    }

    protected override void EngineAwake()
    {
        base.EngineAwake();
        animationAddon = GetComponent<CreepAnimationAddon>();
        stand = GetComponentInChildren<BlobMesh>();
        originalScale = Transform.LocalScale;
    }

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        deathAnimationCancelled = false;
        Size = 1;
        UnitPlacement.ResetPosition();
        Badge = default;
        weight.Reset();
        BeginToFall();
        animationAddon?.Reset();
        ResetLook();
        // The view may still have the size to which the last dead unit shrank.
        UpdateScale();
    }

    protected override void OnFirstUpdateView()
    {
        base.OnFirstUpdateView();
        if (SpawnVFX.Alive() && !IsPreview)
        {
            InstantiateViewEffect(SpawnVFX, SpawnVFXDuration, RootPosition with { y = 0 }).GetComponent<EffectGroup>()?.Tint =
                SideColors.Of(IsLeftPlayer);
        }
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        animationAddon?.UpdateAnimationState(Creep);
        UpdateWeight(dT);
        UpdateScale();
        UpdatePulse(dT);
        ShowStun(Creep!.IsStunned && Creep.CreepSpellAction != Creep.SpellAnimationType.Freeze);
    }

    protected override void DeadUpdate(float dT)
    {
        base.DeadUpdate(dT);
        UpdatePulse(dT);
        UpdateWeight(dT);
        Pale();
        animationAddon?.UpdateDeath();
    }

    private void UpdateScale()
    {
        var scale = originalScale * (Size * LaneScaleFactor * (Creep!.IsFirstActDone ? (float)Creep.CurrentScale : 1));
        scale = weight.Squash(scale);
        Transform.LocalScale = IsRightPlayer && NegativeScaleEnabled ? scale with { z = -scale.z } : scale;
    }

    private void ShowStun(bool stunned)
    {
        if (stunned != (stunEffect != null) && UnitEffects.Stun is { } template)
        {
            VFXPool.Instance.Release(template, stunEffect);
            stunEffect = stunned ? VFXPool.Instance.Fetch(template) : null;
            if (stunned)
                AudioSystem.PostEvent("MINION_STUN", SceneObject);
        }

        stunEffect.OrNull()?.Transform.Position = RootPosition + Vector3.Up * Height;
    }

    private void Transmute(TransmuteEventData change)
    {
        CancelDeathAnimation();
        if (ViewController?.GetMinionView(change.TransmuteSource as TransmuterMinion) is not { } source
            || ViewController.GetCreepView(change.TranmuteResult) is not { } result)
        {
            return;
        }
        result.TargetZOffset = TargetZOffset;
        if (source.TransmuteEffect.Alive())
        {
            InstantiateViewEffect(source.TransmuteEffect, source.transmuteEffectDuration,
                result.Transform.Position with { z = Transform.Position.z });
        }
    }
}
