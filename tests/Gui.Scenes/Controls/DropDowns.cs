/*
 * Builds two columns of drop-down menus, placed so that their lists have to open in different
 * ways. `Act` opens three of them in turn. The first list is closed by a choice and the second
 * through `PopupManager`, so that no popup covers the next menu to be tapped.
 */
using System.Linq;

namespace Gloamcraft.Gui.Scenes;

/// <summary>Shows lists that open below or above their header, or on the whole screen if they are too long for both.</summary>
public sealed class DropDowns : GuiScene
{
    private static readonly string[] Keys =
        ["scene_any", "scene_forest", "scene_terrace", "scene_german", "scene_arabic", "scene_japanese"];

    private NDropDownMenu menu = null!;
    private NDropDownMenu endless = null!;
    private NDropDownMenu lowest = null!;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        menu = Menu(columns[0], Keys);
        Menu(columns[0], "scene_german");
        Menu(columns[0], "scene_japanese");
        Menu(columns[0], "scene_any").Enabled = false;
        // Repeats the six keys five times; the 30 entries are too many to fit below or above the
        // header.
        endless = Menu(columns[1], Enumerable.Repeat(Keys, 5).SelectMany(keys => keys).ToArray());
        // The spacer takes the remaining height and pushes the last menu to the bottom, where its
        // list has no room below.
        Share(GuiUtil.InstantiateNComponent<NGroup>(columns[1], "Spacer"), 1f, 1f);
        lowest = Menu(columns[1], Keys);
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(menu);
        hand.Wait(40);
        hand.Look("below");
        // `Single` also checks that the tap opened exactly one popup.
        var popup = SceneBehaviourProxy.FindObjectsOfType<NPopupForDropDown>().Single();
        // Indices start at 0, so this is the third entry, "scene_terrace".
        hand.Tap(popup.ScrollableList.GetRendererForIndex(2)!);
        hand.Wait(5);
        Hand.Expect(2, menu.CurrentlySelectedDataIndex, "the chosen index");
        Hand.Expect(!menu.DroppedDown, "a choice closes the list");
        hand.Tap(lowest);
        hand.Wait(40);
        hand.Look("above");
        PopupManager.Instance.CloseTopPopup();
        hand.Wait(5);
        hand.Tap(endless);
        hand.Wait(40);
        hand.Look("everywhere");
    }

    private static NDropDownMenu Menu(NGroup parent, params string[] keys)
    {
        var added = Add<NDropDownMenu>(parent, "UIPrefabs/Common/DropDownMenu");
        added.DataProvider = keys;
        return added;
    }
}
