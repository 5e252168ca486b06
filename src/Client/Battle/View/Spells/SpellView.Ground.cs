namespace Gloamcraft.Client;

// The ground under the spell belongs to its caster, from before it strikes until it is over.
public partial class SpellView
{
    private SpellGround? ground;
    private SpellClaim? claim;

    private void ClaimGround()
    {
        if (IsPreview || SpellGround.Of(spell) is not { } place)
            return;
        ground = place;
        ViewController?.Spread.Add(place);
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
