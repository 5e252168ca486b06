using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>The sessions that the game itself uses.</summary>
public static class SessionZl
{
    public static Session GameworldServer => Session.Instance[ServerType.Gameworld];
    public static Session BattleServer => Session.Instance[ServerTypeZL.WizardBattleServer];
}
