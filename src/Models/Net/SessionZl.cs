using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The sessions that the game itself uses.</summary>
public static class SessionZl
{
    /// <summary>So long may a line be down before the player hears of it, where sessions outlive their lines.</summary>
    public static readonly TimeSpan LongestBreak = TimeSpan.FromSeconds(30);

    public static Session GameworldServer => Session.Instance[ServerType.Gameworld];
    public static Session BattleServer => Session.Instance[ServerTypeZL.WizardBattleServer];
}
