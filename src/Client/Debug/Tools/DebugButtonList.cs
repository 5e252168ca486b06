using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

public sealed record DebugButtonData(string LabelText, Action OnClickAction);

/// <summary>Fills its list with buttons for the cheats and tests.</summary>
public class DebugButtonList : Addon<NBaseList>
{
    protected virtual DebugButtonData[] DebugButtons =>
    [
        new("Game Console", () => GameConsolePopup.Show()),
        new("Art Settings", () => ArtSettingsPopup.Show()),
        new("Start Live Event", LiveEventCommands.StartClassicChallenge),
        new("Start Illusionist Event", LiveEventCommands.StartIllusionistEvent),
        new("Test VFX", UtilCommands.RunOfflineBattle),
        new("Test All Spells", UtilCommands.TestAllSpells),
        new("Unlock all spells", UICommands.UnlockAllSpells),
        new("Super Unlock all spells", UICommands.SuperUnlockAllSpells),
        new("Give 1000 gems", () => UICommands.GiveGems(1000)),
        new("Give 1000 gold", () => UICommands.GiveGold(1000)),
        new("Guild Test Settings", () => ShowTestPopup("UIPrefabs/Debug/GuildTestPopup")),
        new("Give 100 ALL upgrade currency", () => UpgradeItemsDebug.GiveAll(100)),
        new("Progression Test Settings", () => ShowTestPopup("UIPrefabs/Debug/ProgressionTestPopup")),
        new("Give 100 XP", () => UICommands.GiveXP(100)),
        new("Show test STARTER pack", ShopCommands.AddStarterPack),
        new("Arena Unlocked", () => UICommands.ShowArenaInfo(1, 2)),
        new("Level Up 5 lvl", () => UICommands.ShowLevelUp(5)),
        new("Live Event Cards", () => Cheats.UnlockAllCards(4, 3, 2, 1)),
        new("Wooden Chest", UICommands.AddWoodenChest),
        new("Silver Chest", UICommands.AddSilverChest),
        new("Gold Chest", UICommands.AddGoldChest),
        new("Platinum Chest", UICommands.AddPlatinumChest),
        new("GUILD Chest", UICommands.TestGuildChest),
        new("Support chat", OpenSupportChat),
        new("Exception", UnhandledExc2),
        new("Crash", () => Services.CrashReporter.Report("Crash test", "A tester has asked for it.", Environment.StackTrace)),
        new("Delete User", UtilCommands.DeleteUser),
        new("Log memory", UICommands.LogMemory),
    ];

    public static void UnlockRandomCard()
    {
        var card = CardData.Instance.AllSpells.Where(spell => SpellTypeUtil.SpellSettings(spell)!.AvailableToUser).ToList()
            .GetRandom();
        InventoryModel.UnlockSpellCheat(card, count: 2, autoLevelUp: true);
        Toaster.Toast($"{card} unlocked!");
    }

    // These cause errors of different kinds to check how they appear in the log and in crash reports.
    public static void UnhandledExc() => _ = default(string)!.Length;

    public static void UnhandledExc2() => throw new NullReferenceException();

    public static void HandledExc()
    {
        try
        {
            UnhandledExc();
        }
        catch (NullReferenceException cause)
        {
            throw new Exception("custom msg", cause);
        }
    }

    public static void ErrAndAssert() => EngineLog.Error("Error test");

    protected override void EngineStart()
    {
        base.EngineStart();
        MyComponent.DataProvider = DebugMenu.IsOn ? DebugButtons : [];
    }

    /// <summary>The template contains the list and its table of buttons.</summary>
    private static void ShowTestPopup(string template) => new MenuScope().Backdrop().Open<Popup>(template);

    private static void OpenSupportChat()
    {
        PopupManager.Instance.TopPopupAddon?.Close();
        MainThreadInvoker.InvokeOnNextUpdate(() => HelpshiftPopup.Show());
    }
}
