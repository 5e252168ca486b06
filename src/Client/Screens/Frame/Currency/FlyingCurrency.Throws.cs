namespace Gloamcraft.Client;

/// <summary>
/// Lets rewards fly to the place where they are counted. Positions are in the world coordinates of the GUI. The callback is
/// called when no more icons are flying to the target, so if several calls overlap, only the last one calls back.
/// </summary>
public sealed partial class FlyingCurrency
{
    private const string TemplatePath = "UIPrefabs/Common/FlyingCurrency";
    private const int MostIcons = 20;
    private const float NormalSize = 50;
    private const float BigSize = 95;

    private static ApplicationHeaderController? Header => ApplicationHeaderController.Instance;

    public static void ThrowGems(Vector3 from, int amount, Action? callback = null) =>
        ThrowAt(Header?.GemsGroup, Look.Ticker(CurrencyType.Hard.GetFlyingSpriteName(), "GEM"), from, amount, callback);

    public static void ThrowGold(Vector3 from, int amount, Action? callback = null) =>
        ThrowAt(Header?.GoldGroup, Look.Ticker(CurrencyType.Soft.GetFlyingSpriteName(), "GOLD"), from, amount, callback);

    /// <summary>
    /// During the tutorial there is no trophy counter yet. The trophies then fly to the player's name, and every icon calls
    /// back.
    /// </summary>
    public static void ThrowRating(Vector3 from, int amount, Action? callback = null)
    {
        var trophy = Look.Ticker("ui_victoryPoints_icon", "VICTORY");
        if (!TutorialsModel.Instance.AreAllTutorialBattlesFinished && Header?.UserNameLabel is { } name)
            Throw(trophy, from, DummyOn<FlyingCurrencyTargetDummy>(name), amount, callback);
        else
            ThrowAt(Header?.RatingGroup, trophy, from, amount, callback);
    }

    /// <param name="flyInTarget">Null if the menu is closed. Then the next menu adds the experience.</param>
    public static void ThrowExperience(Vector3 from, FlyingCurrencyTarget? flyInTarget, int amount, Action? callback = null)
    {
        UserModel.Instance.AwaitExperience(amount);
        if (flyInTarget == null)
            return;
        const string Sound = "UI_SPELLUPGRADE_SEQUENCE_GOLDTRANSFER_TICK_";
        Throw(new Look("ui_charLevel_particle", Sound + "REGULAR", Sound + "FINAL"), from, flyInTarget, amount, callback);
    }

    /// <summary>The callback is called for every point.</summary>
    public static void ThrowVictoryPoint(Vector3 from, int amount, NComponent target, Action? callback = null) =>
        Throw(
        Look.Ticker("ui_guilds_vp_image", "VICTORY") with { Size = BigSize },
        from, DummyOn<FlyingCurrencyTargetDummy>(target), amount, callback);

    public static void ThrowGuildVictoryPoint(Vector3 from, int amount, Action? callback = null) => ThrowVictoryPoint(
        from, amount, ApplicationNavigationController.Instance!.GetButton(MainMenuController.GuildsScreenIndex)!, callback);

    public static void ThrowBattleVictoryPoint(Vector3 from, NComponent target, int amount, Action? callback = null) =>
        ThrowVictoryPoint(from, amount, target, callback);

    public static void ThrowUpgradeCurrency(Vector3 from, UpgradeItem item, NComponent target, Action? callback = null)
    {
        var kind = item.ItemClass;
        AudioSystem.PostEvent(SpellUpgradeUtil.GetFlyStartAudio(kind));
        var dummy = DummyOn<FlyingUpgradeCurrencyTargetDummy>(target);
        dummy.IncomingAmount += item.Amount;
        var look = new Look(
            SpellUpgradeUtil.GetUpgradeCurrencySprite(item), SpellUpgradeUtil.GetFlyLand(kind), SpellUpgradeUtil.GetFlyEnd(kind));
        Throw(look with { IsItem = true }, from, dummy, item.Amount, callback);
    }

    /// <summary>Distributes the amount equally among the icons. The last one gets the remainder.</summary>
    internal static IEnumerable<int> Split(int amount)
    {
        var icons = Math.Min(amount, MostIcons);
        for (var i = 1; i <= icons; i++)
            yield return amount / icons + (i == icons ? amount % icons : 0);
    }

    private static void ThrowAt(CurrencyGroup? counter, Look look, Vector3 from, int amount, Action? callback)
    {
        if (counter == null)
            return;
        counter.Ding(amount);
        Throw(look, from, counter, amount, callback);
    }

    private static void Throw(Look look, Vector3 from, FlyingCurrencyTarget target, int amount, Action? callback)
    {
        // No icon will arrive in this case, but the caller may be waiting for the callback.
        if (amount <= 0 && callback != null)
            MainThreadInvoker.InvokeOnNextUpdate(callback);
        var layer = TopLayersManager.Instance.GetLayerHolder(PanelDepthsZl.Instance!.FlyingCurrencyLayer);
        var template = NResources.Load<FlyingCurrency>(TemplatePath)!;
        foreach (var share in Split(amount))
            layer.InstantiateChild<FlyingCurrency>(template)!.TakeOff(look, from, target, share, callback);
    }

    private static T DummyOn<T>(NComponent target)
        where T : FlyingCurrencyTargetDummy, new() => target.GetComponent<T>() ?? target.SceneObject.AddComponent<T>();

    private sealed record Look(string Sprite, string TickSound, string FinalSound, float Size = NormalSize, bool IsItem = false)
    {
        public static Look Ticker(string sprite, string name) =>
            new(sprite, $"UI_CURRENCY_SEQUENCE_{name}_TICKER_TICK", $"UI_CURRENCY_SEQUENCE_{name}_TICKER_FINISH");
    }
}
