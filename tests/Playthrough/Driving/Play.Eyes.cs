using System.IO;

namespace Gloamcraft.Playthrough;

/// <summary>What can be seen.</summary>
public sealed partial class Play
{
    private const double LookEvery = 0.5;

    private double sinceLook;
    private double deadFor;

    /// <summary>
    /// Whether a minute in which nothing can be pressed is a fault. It is none where a script withholds every answer.
    /// </summary>
    public bool ForbidsDeadScreens { get; set; } = true;

    public bool Sees(string what) => Target.Parse(what).IsSeen;

    public bool CanPress(string what) => Target.Parse(what).Reach() != null;

    /// <summary>The visible words of a thing and of all inside it.</summary>
    public string Read(string what) =>
        Wait(what) is var _ && Target.Parse(what).Matches() is [var first, ..] ? Sight.WordsIn(first) : "";

    [Step("wait X", "until it is seen; X may be a scene's name")]
    public Play Wait(string what) => Until(() => Sees(what), $"'{what}'");

    [Step("gone X", "until it is seen no more")]
    public Play Gone(string what) => Until(() => !Sees(what), $"'{what}' to go");

    [Step("list", "says what can be seen and pressed")]
    public Play List()
    {
        Console.WriteLine(Sight.Describe());
        return this;
    }

    [Step("shot FILE", "saves a picture of the screen")]
    public Play Shot(string file)
    {
        if (!HasPictures)
            throw new PlayException("A picture needs a display; 'xvfb-run -a' gives one.");
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        Host.Save(file);
        return this;
    }

    /// <summary>What no log line would tell: sprites without a picture, dead parts in a tree, no way on.</summary>
    private void Watch(double seconds)
    {
        if ((sinceLook += seconds) < LookEvery)
            return;
        var seen = Sight.Seen();
        foreach (var component in seen)
        {
            if (component.Sprite is { SpriteName.Length: > 0 } sprite && sprite.GetSpriteData() == null)
                MissingContent.Report("sprite", $"{sprite.AtlasName}/{sprite.SpriteName}");
            if (component is NLocalizedLabel && component.Label is { LastTextDidNotFit: true } cut)
                MissingContent.Report($"room in {Sight.NameOf(component)} for", cut.OriginalText ?? "");
        }
        if (Sight.Ghost() is { } ghost)
            throw new PlayException($"{ghost} was destroyed, and still stands in the tree of the GUI.");
        deadFor = ForbidsDeadScreens && !seen.Exists(Sight.CanBePressed) ? deadFor + sinceLook : 0;
        sinceLook = 0;
        if (deadFor > Patience)
            throw new PlayException($"For a minute nothing could be pressed. On the screen:\n{Sight.Describe()}");
    }
}
