namespace Gloamcraft.Client;

/// <summary>Informs a player who left a battle or lost the connection about its result.</summary>
internal static class MissedBattleEnd
{
    /// <summary>
    /// Shows a popup with the result of such a battle and returns it, or returns null. Each result is shown once.
    /// </summary>
    public static AlertPopup? Tell()
    {
        var id = UserPlayerPrefs.BattleUnderWay.GetString();
        // The battle may not have ended yet. In this case a later login checks again.
        if (UserModel.Instance.BattleHistory.Find(past => past.battleId == id) is not { } found)
            return null;
        UserPlayerPrefs.BattleUnderWay.Clear();
        var battle = new PastBattle(found);
        var title = NLocalization.Get(battle.IsWon ? "post_battle_popup_victory" : "post_battle_popup_defeat");
        var message = NLocalization.Get("missed_battle_message", [battle.Opponent.userInfo!.name ?? ""]);
        var trophies = UserModel.Instance.Rating - battle.Own.userInfo!.rating;
        var caption = NLocalization.Get("post_battle_popup_trophies", addColon: true);
        if (trophies != 0)
            message += $"\n{caption} {StringUtil.ToStringWithSign(trophies)}";
        return AlertPopupUtil.Show(AlertPopupInfo.OkPopup with { Title = title, Message = message });
    }
}
