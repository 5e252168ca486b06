namespace Gloamcraft.Client;

/// <summary>A message from a guild with its emblem and one button.</summary>
public sealed class GuildNotice : NGroup
{
    [Authored(Required = true)] public NComponent Button;
    [Authored(Required = true)] private UITexture emblem;

    public void Show(IGuildInfo guild, string words)
    {
        emblem.mainTexture = guild.Emblem.GetTexture(true);
        MainLabel!.Label!.Text = words;
    }
}
