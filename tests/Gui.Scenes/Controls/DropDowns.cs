using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Gui.Scenes;

public sealed class DropDowns : GuiScene
{
    private static readonly string[] Keys =
        ["scene_any", "scene_forest", "scene_terrace", "scene_german", "scene_arabic", "scene_japanese"];

    private NDropDownMenu menu = null!;
    private NDropDownMenu lowest = null!;

    protected override void Build(NRoot root)
    {
        var columns = Columns(root, 1f, 1f);
        menu = Add<NDropDownMenu>(columns[0], "UIPrefabs/Common/DropDownMenu");
        menu.DataProvider = Keys;
        var spacer = GuiUtil.InstantiateNComponent<NGroup>(columns[1], "Spacer");
        Share(spacer, 1f, 1f);
        lowest = Add<NDropDownMenu>(columns[1], "UIPrefabs/Common/DropDownMenu");
        lowest.DataProvider = Keys;
    }

    protected override void Act(Hand hand)
    {
        hand.Tap(menu);
        hand.Wait(40);
        hand.Look("below");
        var popup = SceneBehaviourProxy.FindObjectsOfType<NPopupForDropDown>().Single();
        hand.Tap(popup.ScrollableList.GetRendererForIndex(2)!);
        hand.Wait(5);
        Hand.Expect(2, menu.CurrentlySelectedDataIndex, "the chosen index");
        Hand.Expect(!menu.DroppedDown, "a choice closes the list");
        hand.Tap(lowest);
        hand.Wait(40);
        hand.Look("above");
    }
}
