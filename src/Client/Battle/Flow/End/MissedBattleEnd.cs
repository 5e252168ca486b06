namespace Gloamcraft.Client;

/// <summary>Tells whoever left a battle, or lost the way to its server, how it has ended without him.</summary>
internal static class MissedBattleEnd
{
    /// <summary>The popup that says so, if there is such a battle. It tells only once.</summary>
    public static AlertPopup? Tell()
    {
        var id = UserPlayerPrefs.BattleUnderWay.GetString();
        // Perhaps a later login knows of its end.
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
