namespace Gloamcraft.BattleView;

// The ground under the spell belongs to its caster, from before it strikes until it is over.
public partial class SpellView
{
    /// <summary>The player's own ground may go unmarked, where the spell is seen to leave the wizard's hand.</summary>
    [Authored] private bool marksOwnGround = true;

    private SpellGround? ground;
    private SpellClaim? claim;

    private void ClaimGround()
    {
        if (IsPreview || SpellGround.Of(spell) is not { } place)
            return;
        ground = place;
        ViewController?.Spread.Add(place);
        if (marksOwnGround || !IsLeftPlayer)
            claim = SpellClaim.Show(place, IsLeftPlayer);
    }

    private void LeaveGround()
    {
        if (ground == null)
            return;
        ViewController?.Spread.Remove(ground);
        claim.OrNull()?.End();
        (ground, claim) = (null, null);
    }
}
