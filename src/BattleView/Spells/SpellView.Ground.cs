namespace Gloamcraft.BattleView;

// The marked area on the ground under a spell. It is shown shortly before the spell acts until it ends.
public partial class SpellView
{
    /// <summary>
    /// If false, the area is not marked for the player's own spells. This is used where the spell visibly comes from the
    /// wizard's hand.
    /// </summary>
    [Authored] private bool marksOwnGround = true;

    private SpellArea? shownArea;
    private SpellClaim? claim;

    private void ShowArea()
    {
        if (IsPreview || SpellArea.Of(spell) is not { } place)
            return;
        shownArea = place;
        ViewController?.Spread.Add(place);
        if (marksOwnGround || !IsLeftPlayer)
            claim = SpellClaim.Show(place, IsLeftPlayer);
    }

    private void HideArea()
    {
        if (shownArea == null)
            return;
        ViewController?.Spread.Remove(shownArea);
        claim.OrNull()?.End();
        shownArea = null;
        claim = null;
    }
}
