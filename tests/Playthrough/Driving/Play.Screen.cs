using System.IO;

namespace Gloamcraft.Playthrough;

/// <summary>Checks what the screen shows.</summary>
public sealed partial class Play
{
    private const double LookEvery = 0.5;

    private double sinceLook;
    private double deadFor;

    /// <summary>
    /// Whether the run fails if nothing can be pressed for a minute. Turn it off if a script withholds every answer.
    /// </summary>
    public bool ForbidsDeadScreens { get; set; } = true;

    public bool Sees(string what) => Target.Parse(what).IsSeen;

    public bool CanPress(string what) => Target.Parse(what).Reach() != null;

    /// <summary>Returns the visible text of a component and its children.</summary>
    public string Read(string what) =>
        Wait(what) is var _ && Target.Parse(what).Matches() is [var first, ..] ? VisibleGui.TextIn(first) : "";

    [Step("wait X", "waits until it is visible; X may be a scene's name")]
    public Play Wait(string what) => Until(() => Sees(what), $"'{what}'");

    [Step("gone X", "waits until it is no longer visible")]
    public Play Gone(string what) => Until(() => !Sees(what), $"'{what}' to go");

    [Step("list", "lists what is visible and what can be pressed")]
    public Play List()
    {
        Console.WriteLine(VisibleGui.Describe());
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

    /// <summary>
    /// Finds faults that are not logged: sprites without a picture, destroyed components in the tree, and screens that cannot be
    /// left.
    /// </summary>
    private void Watch(double seconds)
    {
        if ((sinceLook += seconds) < LookEvery)
            return;
        var seen = VisibleGui.Components();
        foreach (var component in seen)
        {
            if (component.Sprite is { SpriteName.Length: > 0 } sprite && sprite.GetSpriteData() == null)
                MissingContent.Report("sprite", $"{sprite.AtlasName}/{sprite.SpriteName}");
            if (component is NLocalizedLabel && component.Label is { LastTextDidNotFit: true } cut)
                MissingContent.Report($"room in {VisibleGui.NameOf(component)} for", cut.OriginalText ?? "");
        }
        if (VisibleGui.DestroyedChild() is { } ghost)
            throw new PlayException($"{ghost} was destroyed, but is still in the tree of the GUI.");
        deadFor = ForbidsDeadScreens && !seen.Exists(VisibleGui.CanBePressed) ? deadFor + sinceLook : 0;
        sinceLook = 0;
        if (deadFor > Patience)
            throw new PlayException($"For a minute nothing could be pressed. On the screen:\n{VisibleGui.Describe()}");
    }
}
