namespace Gloamcraft.Gui.Scenes;

/// <summary>
/// Shows the movements, scalings and colour changes that a template can define, and a number that rises and fades.
/// </summary>
public sealed class Movers : GuiScene
{
    private NGroup board = null!;
    private NGroup pieces = null!;

    protected override void Build(NRoot root)
    {
        root.SetLayout<NAbsoluteLayout>();
        board = root;
        pieces = Add<NGroup>(root, "Scenes/Movers");
        Fill(pieces, 60f);
        Place("Growing", 700f, 350f);
        Place("Tinted", 100f, 350f);
        Place("Faded", 300f, 350f);
    }

    protected override void Act(Hand hand)
    {
        var start = pieces.FindChildByPath(["Across"])!.X;
        DingLabelAddon.Ding("+5", board);
        hand.Wait(30);
        hand.Look("moving");
        Hand.Expect(pieces.FindChildByPath(["Across"])!.X > start, "a piece that has moved on");
    }

    private void Place(string piece, float x, float y) => pieces.FindChildByPath([piece])!.MoveTo(Pixels(x), Pixels(y));
}
