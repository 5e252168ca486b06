using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

public sealed class NameAndAvatarTests
{
    private static readonly string EraseAll = new('\b', 16);

    private static UserModel User => UserModel.Instance;

    [Fact]
    public void Profile_editor_saves_avatar_and_name_and_explains_refusals() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Climbed(0, 20).Tap("Plate").Tap("Edit").Wait("Avatars/New");

        play.Tap("Avatars/Brute").Tap("Rename").Type(EraseAll + "ab").Tap("Confirm").Wait("A name needs at least 3 characters.");
        Assert.Equal(6, User.AvatarId);
        // The field does not accept characters that the server refuses. A name from a social network can contain them.
        play.Tap("Rename").Type(EraseAll + "<Év!a>😀\n");
        var field = SceneBehaviourProxy.FindObjectsOfType<NTextField>().Single();
        Assert.Equal("Éva", field.Text);
        field.Text = "<Éva>";
        play.Tap("Confirm").Wait("Use letters*");
        play.Tap("Rename").Type(EraseAll + "A name far too long for a wizard").Tap("Confirm").Gone("Choose your avatar");

        Assert.Equal("A name far too l", play.Read("Head/Name"));
        Assert.False(play.Tap("Edit").Wait("Avatars/Brute").Sees("Avatars/New"));
        play.Step(1).Back().Step(1).Back().Climbed(0, 0);
        Assert.Equal((6, "A name far too l"), (User.AvatarId, User.UserName));
    });

    [Fact]
    public void Name_can_be_corrected_before_a_slow_server_has_saved_the_avatar() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Plate").Tap("Edit").Tap("Avatars/Brute");
        play.DelayAnswer(Handlers.ChangeAvatar.Code);

        play.Tap("Rename").Type(EraseAll + "ab").Tap("Confirm").Wait("A name needs at least 3 characters.");
        play.Tap("Rename").Type(EraseAll + "Abe").Tap("Confirm").Gone("Choose your avatar");

        Assert.Equal("Abe", User.UserName);
    });

    [Fact]
    public void First_name_is_saved_only_if_the_server_accepts_it() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var saved = 0;
        Play Ask() => EditNamePopup.Show(() => saved++) is var _ ? play.Step(1) : play;

        Ask().Type("\n").Step(0.1).Type("x").Back().Type("y").Wait("Field/xy").Type("\b\b");
        play.Tap("20,400").Tap("Save").Gone("EditNamePopup");
        Assert.Matches(@"^Wizard\d{7}$", User.UserName);

        play.FaultInjector.Plan("world", MessageCodeZL.CHANGE_USERNAME, FaultKind.Refuse);
        Ask().Tap("Field").Type("bo\n").Wait("A name needs*").Type("\n").Step(0.1).Wait("A name needs*");
        play.Type("b\n").Wait("The name could not be saved*");
        Assert.Equal(1, saved);
        play.Tap("Save").Gone("EditNamePopup");

        foreach (var name in (string[])["Bob", "Your name here"])
            Assert.Equal(name, Ask().Tap("Field").Type(name).Tap("Save").Gone("EditNamePopup").Climbed(0, 0).Read("Plate/Name"));
        Assert.Equal(4, saved);
    });
}
