namespace Gloamcraft.Client;

public sealed class ProgressionDebugList : DebugButtonList
{
    protected override DebugButtonData[] DebugButtons =>
    [
        new("Finish opening chest timer", UICommands.ReduceOpeningChestTimer),
        new("Finish opening for 59m40s", () => Cheats.ShortenChestTimer(59.6f)),
        Opening(30), Opening(2), Opening(0.5f),
        Gift(30), Gift(2),
        Rating(30), Rating(300),
        new("Open orbs", OpenOrbs),
    ];

    private static DebugButtonData Opening(float minutes) =>
        new($"Reduce opening chest timer for {minutes} min", () => Cheats.ShortenChestTimer(minutes));

    private static DebugButtonData Gift(int minutes) =>
        new($"Reduce free gift timer for {minutes} min", () => ChestCommands.ReduceTimer(minutes));

    private static DebugButtonData Rating(int amount) => new($"Give {amount} Rating", () => UICommands.GiveRating(amount));

    private static void OpenOrbs() =>
        Cheats.Grant(new() { chestType = ChestType.SilverChest, count = 5 }, answer =>
            UserModel.Instance.GiveRewards(answer.rewards));
}
