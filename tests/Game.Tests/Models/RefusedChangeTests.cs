using System.Linq;
using System.Text.RegularExpressions;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>
/// Lets the server refuse each request that changes something. The player must be told, the open screen must show the same as
/// before, and the client must have the server's state again. A new request belongs in one of the tables in
/// <see cref="RefusedChanges"/>.
/// </summary>
public sealed partial class RefusedChangeTests
{
    public static TheoryData<string> Areas => [.. RefusedChanges.Areas.Keys];

    [Fact]
    public void Every_request_that_changes_something_is_listed()
    {
        int[] servers = [ServerType.Gameworld, ServerType.Chat, ServerTypeZL.WizardBattleServer];
        var changes = servers.SelectMany(server => Operation.Of(server).Values)
            .Where(operation => operation is { OnlyReads: false, IsCheat: false })
            .Select(operation => operation.Code).ToHashSet();
        var refused = RefusedChanges.Areas.Values.SelectMany(area => area).Select(change => change.Code);

        Assert.Equal("", Names(changes.Except(refused).Except(RefusedChanges.Harmless.Keys)));
        Assert.Equal("", Names(RefusedChanges.Harmless.Keys.Except(changes)));
    }

    [Theory]
    [MemberData(nameof(Areas))]
    public void Refused_change_is_reported_and_put_back(string area) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Date = RefusedChanges.Monday });
        foreach (var change in RefusedChanges.Areas[area])
        {
            change.Prepare(play.Home());
            play.Home();
            var step = new ServerStep(change.Server, change.Code);
            // Otherwise, the next message would replace this text, and look like a change of the screen.
            play.Settle().Until(() => !Toaster.IsShowing, "the last message to disappear").FaultInjector.Clear();
            play.FaultInjector.Plan(step, new Fault(FaultKind.Refuse));
            var login = LoginModel.Instance.Secret;

            var shown = new HashSet<(string Label, string Text)>();
            void Look()
            {
                play.Step(1);
                shown.UnionWith(Texts());
            }
            play.Pressing += Look;
            change.Click(play);
            play.Pressing -= Look;
            play.Until(() => play.FaultInjector.Steps.Contains(step), $"the request {change.Code}");
            if (change.IsAutomatic)
            {
                Assert.False(play.Settle().Step(0.5).Sees(NLocalization.Get(ChangeExtensions.FailureKey)));
            }
            else
            {
                play.Until(() => change.Message == null ? Toaster.IsShowing : play.Sees(change.Message),
                    $"a message about the refused request {change.Code}", seconds: 5);
            }

            // Labels that were not visible before the clicks don't count.
            play.Step(1);
            var labels = shown.Select(text => text.Label).ToHashSet();
            Assert.DoesNotContain(Texts().Except(shown), text => labels.Contains(text.Label) && text.Text != change.Draft);

            change.Return(play);
            play.Home().Step(3);
            Assert.Equal((change.Code, login), (change.Code, LoginModel.Instance.Secret));
            play.TakeStock();
        }
    });

    [Fact]
    public void Refusal_after_the_dialog_was_closed_is_reported() => FreshProgram.Run(() =>
    {
        int[] codes =
        [
            MessageCodeZL.START_OPENING_CHEST, MessageCodeZL.BUY_SPELL_OFFER, MessageCodeZL.CHANGE_USERNAME,
            Handlers.BuyGold.Code, Handlers.BuySpecialOffer.Code,
        ];
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Date = RefusedChanges.Monday });
        play.GiveChest("Gold");
        foreach (var change in RefusedChanges.Areas.Values.SelectMany(area => area).Where(change => codes.Contains(change.Code)))
        {
            change.Prepare(play.Home());
            play.Home().Until(() => !Toaster.IsShowing, "the last message to disappear").FaultInjector.Plan(
                new("world", change.Code), new Fault(FaultKind.Refuse) { Time = TimeSpan.FromSeconds(10) });
            change.Click(play);
            play.Home();
            Assert.False(Toaster.IsShowing);
            play.Until(() => Toaster.IsShowing, $"a message about the refused request {change.Code}", seconds: 15);
        }
    });

    /// <summary>If a later change has replaced the refused one, the former state is unknown.</summary>
    [Fact]
    public void Change_that_cannot_be_put_back_leads_to_a_new_login_but_only_once_without_a_click() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false }).Home();

        Assert.True(LogsInAgain(ChangeTwice));
        Assert.False(LogsInAgain(ChangeTwice));
        Assert.True(LogsInAgain(() => play.Tap("5,5")));
        play.TakeStock();

        bool LogsInAgain(Action act)
        {
            var login = LoginModel.Instance.Secret;
            act();
            play.Step(15).Home().Step(1);
            return login != LoginModel.Instance.Secret;
        }

        void ChangeTwice()
        {
            play.FaultInjector.Plan("world", MessageCodeZL.CHANGE_AVATAR, FaultKind.Refuse);
            UserModel.Instance.UpdateAvatar(5);
            UserModel.Instance.UpdateAvatar(6);
        }
    });

    /// <summary>Leaves out the time that remains, because it changes by itself.</summary>
    private static IEnumerable<(string Label, string Text)> Texts() => VisibleGui.Components()
        .Where(part => part.Label != null && !RemainingTime().IsMatch(VisibleGui.TextOf(part)))
        .Select(part => (ComponentPlaces.PathOf(part), VisibleGui.TextOf(part)));

    [GeneratedRegex(@"\d[dhms]\b")]
    private static partial Regex RemainingTime();

    private static string Names(IEnumerable<int> codes) =>
        string.Join(", ", codes.Select(code => $"{code} {HandlerTypes.RequestFromHandlerCode(code)?.Name}"));
}
