/*
 * Loads one template with a button for each kind of look, labels the buttons, and then disables
 * them together.
 */
namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows all ways in which a component can look when it is pressed or disabled.</summary>
public sealed class Looks : GuiScene
{
    /// <summary>
    /// Each name is both the path of a child in the template and the text on it, so a change here
    /// needs the same change there.
    /// </summary>
    private static readonly string[] Kinds = ["Size", "Place", "Alpha", "Sight", "Tint", "Sprite", "Label"];

    private NGroup buttons = null!;

    protected override void Build(NRoot root)
    {
        root.SetLayout<NAbsoluteLayout>();
        buttons = Add<NGroup>(root, "Scenes/Looks");
        Fill(buttons, 60f);
        foreach (var kind in Kinds)
            Write((NLabel)buttons.FindChildByPath([kind, "Words"])!, kind);
    }

    protected override void Act(Hand hand)
    {
        foreach (var kind in Kinds)
            buttons.FindChildByPath([kind])!.Enabled = false;
        // Leaves time for looks that change gradually.
        hand.Wait(30);
        hand.Look("disabled");
        Hand.Expect(!buttons.FindChildByPath(["Sight", "Mark"])!.Visible, "a mark that a disabled button hides");
    }
}
