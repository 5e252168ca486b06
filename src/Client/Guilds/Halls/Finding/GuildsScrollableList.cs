using System.Collections;
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// A list of <see cref="GuildRenderer"/> rows. All guild names have the same font size, which is the largest at which each of
/// them fits.
/// </summary>
public sealed class GuildsScrollableList : NScrollableList
{
    [Authored] private Dimension spinnerHeight = new(90);
    [Authored] private Dimension guildInfoHeight = new(90);
    [Authored] private Dimension notificationHeight = new(83);
    [Authored] private Dimension headerHeight = new(38);

    /// <summary>An invisible label with the maximum width of a name, used for measuring.</summary>
    [Authored(Required = true)] private NLabel labelForFontSync;

    public int FontSizeSync { get; private set; }

    public override IList? DataProvider
    {
        get => base.DataProvider;
        set
        {
            var label = labelForFontSync.Label!;
            FontSizeSync = label.OriginalFontSize;
            foreach (var guild in value?.OfType<GuildInfo>() ?? [])
            {
                label.Text = guild.Name;
                label.ProcessTextImmediately();
                FontSizeSync = Math.Min(FontSizeSync, label.PrintFontSize);
            }
            base.DataProvider = value;
        }
    }

    public override float GetPrimaryRendererSize(object? item) => item switch
    {
        GuildInfo => guildInfoHeight,
        GuildInvite or UserGuildJoinRequestInfo => notificationHeight,
        string => headerHeight,
        _ => spinnerHeight,
    };
}
