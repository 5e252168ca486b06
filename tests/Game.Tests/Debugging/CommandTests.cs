using System.IO;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

public sealed class CommandTests
{
    private static PlayOptions WithCheats => new() { Cheats = true, Pictures = false };

    [Fact]
    public void General_and_granting_commands_work_in_the_menu() =>
        FreshProgram.Run(() => Try([.. Trials.General, .. Trials.Grants]));

    [Fact]
    public void Commands_show_simulated_popups_and_rewards() => FreshProgram.Run(() => Try(Trials.Shown));

    [Fact]
    public void Commands_start_and_change_battles() => FreshProgram.Run(() => Try(Trials.InBattle));

    [Fact]
    public void Commands_skip_the_tutorials_and_delete_the_account() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(WithCheats with { Tutorials = true }).BattleStarted();
        Trial.RunAll(play, Trials.Beginner);
    });

    [Fact]
    public void Debug_tools_work_by_mouse_and_keyboard_but_do_not_change_online_battles() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WithCheats);
        AssertEveryCommandHasATrial();
        var gold = WalletModel.Instance.SoftCurrency.Amount;
        play.Key(KeyCode.F1).Wait("Console").Step(1).Type("givegol").Step(0.1).Type("\t").Step(0.1).Type("5\n").Wait(
            "*GiveGold 5*");
        play.Step(0.2).Type("GetScreenS").Tap("GetScreenSize").Tap("Run").Wait("*1422x800*").Key(KeyCode.F1).Gone("Console");
        play.Key(KeyCode.F1).Wait("Console").Step(1).Type("HideUI\n").Step(1);
        Assert.False(play.Sees("Battle") || play.Sees("Console") || Trial.Exists<Screenshot>());
        play.Key(KeyCode.F1).Tap("Plate").Tap("Tabs/Buttons/ItemRenderer002").Tap("Give 1000 gold");
        play.Until(() => WalletModel.Instance.SoftCurrency.Amount == gold + 1005, "the gold");
        play.Tap("Art Settings").Tap("Desert").Back().Tap("Progression Test Settings").Tap("Open orbs").Back();
        Assert.Equal("Desert", ArtSettings.SelectedBattleground);
        play.Tap("Tools/Version").Tap("EnterValuePopup/Value").Type("x").Wait("A version is a whole number.").Type("\b").Tap(
            "OK");
        play.Gone("EnterValuePopup").Home().Tap("Battle").BattleStarted().Key(KeyCode.F1).Wait("Console").Step(1).Key(KeyCode.F1);
        Trial.RunAll(play, Trials.Online);

        OptionalModulesSettingsZL.Instance!.EnableDebugMenu = false;
        Assert.False(play.Gone("Console").Key(KeyCode.F1).Step(1).Sees("Console"));
    });

    [Fact]
    public void Debug_tools_are_unavailable_without_cheats() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        Assert.False(play.Key(KeyCode.F1).Step(1).Sees("Console"));
        PlayerProfilePopup.Show(scrollToReplays: false);
        play.Wait("Tabs/Buttons/ItemRenderer001").Step(1);
        Assert.False(play.Sees("Tabs/Buttons/ItemRenderer002") || Trial.Exists<DebugButtonList>());

        var gold = WalletModel.Instance.SoftCurrency.Amount;
        UICommands.GiveGold(1000);
        Assert.Equal(gold, play.Settle().ChangeOnServer(player => player.Wallet.softCurrency));
    });

    [Fact]
    public void Console_can_be_opened_again_on_a_battleground_without_a_battle() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(WithCheats);
        BattleCommands.Forest();
        play.Step(1);
        for (var i = 0; i < 2; i++)
        {
            play.Key(KeyCode.F1).Wait("Console").Step(1);
            Assert.False(Trial.Exists<Screenshot>(), "A backdrop covers the console.");
            play.Key(KeyCode.F1).Gone("Console");
        }
    });

    private static void AssertEveryCommandHasATrial()
    {
        var host = DebugMenu.Commands;
        Trial[] all = [.. Trials.General, .. Trials.Grants, .. Trials.Shown, .. Trials.InBattle, .. Trials.Beginner];
        var tried = all.Where(trial => !trial.IsRefusal)
            .Select(trial => host.Commands.FirstOrDefault(command => IsTried(command, trial.Line)));
        var untried = string.Join(' ', host.Commands.Except(tried).Select(command => command!.FullName));
        Assert.True(untried == "", untried);

        bool IsTried(Framework.Command command, string line)
        {
            try
            {
                return line.Contains(command.FullName.Split('.')[1]) && host.Resolve(line) == command;
            }
            catch (CommandException)
            {
                return false;
            }
        }
    }

    /// <summary>Runs the commands in a temporary folder, because some write into the working folder.</summary>
    private static void Try(Trial[] trials)
    {
        using var play = Play.StartVeteran(WithCheats);
        var former = Environment.CurrentDirectory;
        Directory.SetCurrentDirectory(play.DataFolder);
        Trial.RunAll(play, trials);
        Directory.SetCurrentDirectory(former);
    }
}
