using System.IO;
using System.Runtime.CompilerServices;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Gui.Scenes;

/// <summary>
/// A GUI that a person can try out, with a script that uses it automatically. New subclasses are found by reflection.
/// </summary>
public abstract class GuiScene
{
    protected const string LongGerman = "Unabhängigkeitserklärungsfeierlichkeiten";
    protected const string Arabic = "استعد للمعركة الكبرى";
    protected const string Japanese = "魔法使いの決闘を始める";

    private static readonly Color Night = new Color32(0x17, 0x11, 0x0F);

    public virtual string Name => GetType().Name;

    protected abstract void Build(NRoot root);

    /// <summary>Uses the GUI automatically: taps, drags, scrolls and types. It throws if something reacts wrongly.</summary>
    protected virtual void Act(Hand hand)
    {
    }

    /// <summary>Opens the scene in a window.</summary>
    public void Open(int width, int height) => Host.Run(
        new HostOptions
        {
            Title = Name,
            Width = width,
            Height = height,
            FirstScene = "",
            DataFolder = Path.Combine(Path.GetTempPath(), "gui-scenes"),
        },
        Show);

    /// <summary>
    /// Saves a picture, and more pictures while the script runs. With a mouse, lists and pages have buttons and bars that stay
    /// visible, and the script does not run.
    /// </summary>
    public void Play(string folder, int width, int height, bool acts = true, bool withMouse = false)
    {
        Directory.CreateDirectory(folder);
        using var host = TestHost.Start(HostMode.Hidden, width, height, () =>
        {
            Input.IsTouchDevice = !withMouse;
            Show();
        });
        try
        {
            host.Draws = false;
            var hand = new Hand(host, Path.Combine(folder, Name));
            hand.Wait(5);
            hand.Look();
            if (acts)
                Act(hand);
        }
        finally
        {
            // The scene may have switched to a mouse.
            Input.IsTouchDevice = true;
        }
    }

    /// <summary>Converts a length from the reference screen to pixels of this screen.</summary>
    protected static float Pixels(float length) => length * Dimension.ScaledPixelScale;

    /// <summary>Adds a copy of a template.</summary>
    protected static T Add<T>(NGroup parent, string template, string? text = null)
        where T : NComponent
    {
        var component = (T)(GuiUtil.InstantiateNComponent(parent, template) ?? throw new FileNotFoundException(template));
        if (text != null)
            Write(component as NLabel ?? (component as NGroup)?.MainLabel, text);
        return component;
    }

    protected static void Write(NLabel? label, string text)
    {
        if (label is NLocalizedLabel localized)
            localized.LocalizationMethod = () => text;
        else if (label?.Label is { } widget)
            widget.Text = text;
    }

    /// <summary>Creates columns on a panel with a margin around it.</summary>
    protected static NGroup[] Columns(NRoot root, params float[] shares)
    {
        root.SetLayout<NAbsoluteLayout>();
        var panel = Add<NGroup>(root, "UIPrefabs/Common/Panel");
        Fill(panel, 30f);
        panel.RemoveCurrentLayout();
        panel.SetLayout<NHorizontalLayout>().HorizontalGap = Pixels(40f);
        var columns = new NGroup[shares.Length];
        for (var i = 0; i < shares.Length; i++)
        {
            columns[i] = GuiUtil.InstantiateNComponent<NGroup>(panel, "Column" + i);
            columns[i].SetLayout<NVerticalLayout>().VerticalGap = Pixels(22f);
            var place = columns[i].AddSettings<NRelativeSettings>();
            place.Width.SetRelative(shares[i]);
            place.Height.SetRelative(1f);
        }

        root.ForceResize();
        return columns;
    }

    protected static void Fill(NComponent component, float margin)
    {
        var place = component.AddSettings<NLayoutSettings>();
        place.LeftOffset.SetAbsoluteDimension(new Dimension(margin));
        place.RightOffset.SetAbsoluteDimension(new Dimension(margin));
        place.TopOffset.SetAbsoluteDimension(new Dimension(margin));
        place.BottomOffset.SetAbsoluteDimension(new Dimension(margin));
    }

    /// <summary>Sets the component's size as shares of its column or row. 0 does not change that side.</summary>
    protected static T Share<T>(T component, float width = 1f, float height = 0f)
        where T : NComponent
    {
        var place = component.AddSettings<NRelativeSettings>();
        if (width > 0f)
            place.Width.SetRelative(width);
        if (height > 0f)
            place.Height.SetRelative(height);
        return component;
    }

    protected static NGroup Row(NGroup parent, float height)
    {
        var row = GuiUtil.InstantiateNComponent<NGroup>(parent, "Row");
        row.Height = Pixels(height);
        var layout = row.SetLayout<NHorizontalLayout>();
        layout.HorizontalGap = Pixels(20f);
        layout.VerticalAlignOfChildren = NLayout.VerticalAlignType.Center;
        return Share(row);
    }

    private void Show()
    {
        // The scenes have some templates in addition to the program's.
        Content.AddAssembly(typeof(GuiScene).Assembly);
        Content.Open(
            Path.GetFullPath(Path.Combine(Here(), "../../../content")), Path.Combine(Path.GetDirectoryName(Here())!, "Content"));
        ClientProgram.Start();
        DisplayChangeMonitor.Instance.UpdateScreenSize();
        var root = NRootCreator.CreateNRoot(GuiSettings.Instance.GuiLayer, Name);
        var behind = GuiUtil.InstantiateNComponent<NSprite>(root, "Behind");
        behind.Sprite!.SetAtlas(Content.Load<UIAtlas>("Atlases/GeneralAtlas"));
        behind.Sprite.SpriteName = "ui_white";
        behind.Sprite.Color = Night;
        behind.Sprite.depth = -100;
        Fill(behind, 0f);
        behind.IncludeInLayout = false;
        root.Background = behind;
        Build(root);
        root.ForceResize();
    }

    private static string Here([CallerFilePath] string file = "") => file;
}
