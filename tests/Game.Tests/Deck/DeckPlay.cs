using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

/// <summary>Steps that the tests of the deck editor and of the card info share.</summary>
internal static class DeckPlay
{
    public const string MainButton = "Content/Action";

    public static DeckEditingModel Editing => DeckEditingModel.Instance;

    public static Popup? Top => PopupManager.Instance.TopPopupAddon;

    public static SpellDefinition Owned(SpellType type) => CardModel.Instance.GetSpellDefintion(type)!;

    public static EditDeckCardRenderer Slot(int index) =>
        (EditDeckCardRenderer)EditDeckController.Instance!.DeckList.Renderers[index];

    public static Vector2 AtSlot(int index) => VisibleGui.MiddleOf(Slot(index));

    public static Vector2 InCollection(SpellType type) => VisibleGui.MiddleOf(
        HandPlay.The<EditDeckAllSpellsList>().Renderers.Single(cell => ((BaseCardRenderer)cell).SpellType == type));

    public static Play OpenEditor(this Play play) =>
        play.Tap("MainScreen/Deck").Until(() => Top is EditDeckController { PopupIsShown: true }, "the editor");

    public static Play OpenInfo(this Play play, SpellType type) => play.Tap(InCollection(type)).Tap("CardInfo/Button").HasInfo();

    public static Play HasInfo(this Play play) =>
        play.Until(() => Top is CardInfoPopup { PopupIsShown: true }, "the card's info");

    /// <summary>Changes the account on the server, and logs in again.</summary>
    public static Play WithAccount(this Play play, Action<Server.Player> change)
    {
        play.Wait("MainScreen/Deck");
        var id = UserModel.Instance.UserId;
        play.Server.World.Transact(transaction =>
        {
            change(transaction.Find(id)!);
            return true;
        });
        return play.Sleep(1).Step(5).Wait("MainScreen/Deck");
    }
}
