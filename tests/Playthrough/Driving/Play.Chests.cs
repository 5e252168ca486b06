using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Protocol.ChestInfo;

namespace Gloamcraft.Playthrough;

/// <summary>Opens chests and reveals their contents.</summary>
public sealed partial class Play
{
    private static bool IsRevealing => PopupManager.Instance.TopPopupAddon is OrbOpeningPopup or NewCardOpeningPopup;

    [Step("reveal", "waits for the reveal of rewards, and clicks through it until it has closed")]
    public Play Reveal()
    {
        Until(() => IsRevealing, "the reveal of rewards");
        for (var taps = 0; IsRevealing; taps++)
        {
            if (taps > 200)
                throw new PlayException("The reveal does not end.");
            Tap(new Vector2(Platform.Screen.Width / 2f, Platform.Screen.Height / 2f));
            for (var frames = 0; frames < 10 && IsRevealing; frames++)
                Frame();
        }
        return this;
    }

    [Step("chest TYPE [STATE]", "puts a chest such as Gold into a free slot, Closed or Ready")]
    public Play GiveChest(string type, string state = "Closed")
    {
        var arena = UserModel.Instance.ArenaLevel;
        var chest = ChangeOnServer(player =>
        {
            var given = Chests.Describe(player.Transaction.Mechanics, Enum.Parse<ChestType>(type + "Chest", true), arena);
            given.state = Enum.Parse<ChestState>(state + "Chest", true);
            return ChestSlots.Add(player, given) != null ? given : throw new PlayException("All slots are taken.");
        });
        ChestModel.Instance.AddChest(chest, arena, ChestModel.Instance.GetFreeSlotIndex());
        return this;
    }

    [Step("rewards LIST", "opens a chest with these rewards, such as Meteor:2,Gold:50,Gems:5,Void_Small:3")]
    public Play GiveRewards(string list)
    {
        var popup = ClaimChestPopup.Show(Chest3D.GetPath(ChestType.GoldChest), releaseMutex: false, popHeader: true, null);
        popup.ShowRewards(ChangeOnServer(player => player.Grant([.. list.Split(',').Select(ParseReward)])));
        return this;
    }

    [Step("level-popup LEVEL", "opens the popup for reaching that level")]
    public Play ShowLevelUp(double level)
    {
        LevelUpPopup.Show((int)level);
        return this;
    }

    internal T ChangeOnServer<T>(Func<Player, T> change)
    {
        var id = UserModel.Instance.UserId;
        return Server.World.Transact(transaction => change(transaction.Find(id)!));
    }

    private static Reward ParseReward(string text)
    {
        var (name, count) = text.Split(':') is [var first, var second] ? (first, int.Parse(second)) : (text, 1);
        return name.Split('_') switch
        {
            ["Gold"] => Rewards.Gold(count),
            ["Gems"] => Rewards.Gems(count),
            [var kind, var tier] when Enum.TryParse(kind, out UpgradeCurrencyClass itemClass) =>
                Rewards.Items(itemClass, Enum.Parse<UpgradeCurrencyTier>(tier), count),
            _ => Rewards.Cards(Enum.Parse<SpellType>(name), count),
        };
    }
}
