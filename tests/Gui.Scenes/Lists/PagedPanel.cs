/*
 * Loads a finished panel from a template, connects its tab controller and its drop-down list to
 * data, and checks that a tapped button changes the page. The pages and the list are found by
 * component type, so the template must contain them.
 */
using System.Linq;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows pages that replace each other, a list that expands in place, and a strip of three parts.</summary>
public sealed class PagedPanel : GuiScene
{
    private BaseTabController pages = null!;
    private NDropDownList choice = null!;

    protected override void Build(NRoot root)
    {
        root.SetLayout<NAbsoluteLayout>();
        var panel = Add<NGroup>(root, "Scenes/PagedPanel");
        Fill(panel, 60f);
        pages = panel.GetComponent<BaseTabController>()!;
        pages.Tabs = panel.SceneObject.GetComponentsInChildren<BaseTab>(true).ToList();
        choice = panel.SceneObject.GetComponentInChildren<NDropDownList>(true)!;
        choice.DataProvider = new[] { "scene_any", "scene_forest", "scene_terrace" };
    }

    protected override void Act(Hand hand)
    {
        // Opened by code and not by a tap, so the list is already expanded when the tab button is
        // tapped.
        choice.DroppedDown = true;
        hand.Tap(pages.ButtonList!.GetRendererForIndex(1)!);
        hand.Wait(10);
        hand.Look("second");
        Hand.Expect(1, pages.CurrentTabIndex, "the page of the tapped button");
    }
}
