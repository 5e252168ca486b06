using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The sessions that the game itself uses.</summary>
public static class SessionZl
{
    /// <summary>A session survives a connection loss of this duration before the player is informed.</summary>
    public static readonly TimeSpan LongestBreak = TimeSpan.FromSeconds(30);

    public static Session GameworldServer => Session.Instance[ServerType.Gameworld];
    public static Session BattleServer => Session.Instance[ServerTypeZL.WizardBattleServer];
}
