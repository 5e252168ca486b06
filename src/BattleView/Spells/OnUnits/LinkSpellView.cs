using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// Shows a beam between the target of the spell and the unit that shares its damage, or a ring while there is no such unit.
/// </summary>
public sealed class LinkSpellView : SpellView<LinkSpell>
{
    /// <summary>The beam, and its far end, which is in the direction of its negative x axis.</summary>
    [Authored(Required = true)] private Transform LinkEffect = null!, LinkTarget = null!;

    private Creep? linkedCreep;
    private bool ringIsOn;

    public bool RingIsOn
    {
        get => ringIsOn;
        private set
        {
            if (value != ringIsOn)
                Animator!.SetTrigger("RingFade");
            ringIsOn = value;
        }
    }

    /// <summary>Called when a pulse has reached the far end of the beam.</summary>
    public void OnHitAnimated() => PostOn(linkedCreep, "NECROMANCY_20_LINK_HIT");

    protected override void OnViewActivated()
    {
        base.OnViewActivated();
        linkedCreep = null;
        // A reused view may have ended with a visible ring. Resetting the value makes the ring open again.
        ringIsOn = false;
        RingIsOn = true;
    }

    protected override void UpdateView(float dT)
    {
        base.UpdateView(dT);
        if (spell.LinkedCreep != linkedCreep)
            Relink();
        if (!spell.IsLinkedToSelf && linkedCreep != null && spell.SingleTarget is { } target)
            Span(target, linkedCreep);
    }

    private void Relink()
    {
        linkedCreep = spell.LinkedCreep;
        var isAlone = spell.IsLinkedToSelf;
        PostOn(linkedCreep, isAlone ? "NECROMANCY_20_LINK_BREAK" : "NECROMANCY_20_LINK_CREATE");
        Animator!.ResetTrigger(isAlone ? "LinkFadeIn" : "LinkFadeOut");
        Animator.SetTrigger(isAlone ? "LinkFadeOut" : "LinkFadeIn");
        RingIsOn = isAlone;
    }

    private void Span(Creep target, Creep partner)
    {
        var height = LinkEffect.Position.y;
        var far = ViewOf(partner)?.SpinePosition ?? partner.InterpolatedPosition() with { y = height };
        var way = far - target.InterpolatedPosition() with { y = height };
        LinkTarget.LocalPosition = new Vector3(-way.Length, 0, 0);
        LinkEffect.Right = -way;
    }
}
