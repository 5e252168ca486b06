using System.Linq;

namespace Gloamcraft.Client;

/// <summary>Shows all emblems. The selection takes effect only when it is confirmed.</summary>
public sealed class EmblemSelectionPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Popups/Guild/Management/EmblemSelectionPopup";
    private const int SeenFirst = 42;

    [Authored(Required = true)] private NScrollableList list;

    private GuildEmblem selected;
    private Action<GuildEmblem>? onDone;

    public static EmblemSelectionPopup Show(GuildEmblem selected, Action<GuildEmblem>? onDone) => new MenuScope()
        .Backdrop(fadesAway: true).HideHeader()
        .Open<EmblemSelectionPopup>(TemplatePath, popup =>
        {
            popup.selected = selected;
            popup.onDone = onDone;
        });

    /// <summary>
    /// Draws the emblems that will be visible first in the background. Call this when the popup is likely to be opened.
    /// </summary>
    public static void DrawAhead(GuildEmblem selected) => _ = Texture.DrawAhead(
    [
        .. GuildEmblemModel.AllEmblems.OrderBy(emblem => Math.Abs(emblem.Id - selected.Id)).Take(SeenFirst)
            .Select(emblem => emblem.Texture),
    ]);

    protected override void OnStart()
    {
        base.OnStart();
        list.DataProvider = GuildEmblemModel.AllEmblems.ToList();
        list.SelectedItem = selected;
        list.FocusOnIndex(Math.Max(0, list.SelectedIndex), NScrollableList.FocusPosition.Center, animate: false);
        SafeSubscribe(list, NBaseList.ItemRendererClicked, () => AudioSystem.PostEvent("UI_GUILD_EMBLEM_ITEM_RELEASE"));
    }

    protected override void OnConfirmClicked()
    {
        base.OnConfirmClicked();
        onDone?.Invoke(list.SelectedItem as GuildEmblem ?? selected);
        Close();
    }
}
