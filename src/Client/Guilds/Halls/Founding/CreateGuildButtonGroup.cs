using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The button that founds a guild. It shows the price in gold, or in gems if the player does not have enough gold.
/// </summary>
public sealed class CreateGuildButtonGroup : NGroup
{
    private const float GlowDelay = 0.3f;

    [Authored(Required = true)] private UISprite currencySprite;
    [Authored(Required = true)] private ButtonZl btnCreateGuild;
    [Authored(Required = true)] private UILabel lblCreateGuildCost;
    [Authored(Required = true)] private MissingCurrencyComponent missingResourcesComponent;

    public Price CreateGuildCost { get; private set; }

    public void Populate(bool show, Action onButtonClick, bool isConfirmation)
    {
        VisibleEnabledAndIncludeInLayout = show;
        if (!show)
            return;
        ShowPrice();
        var sound = isConfirmation ? "UI_GUILD_CREATE_GUILD_CONFIRM_PRESS" : "UI_GUILD_CREATE_GUILD_PRESS";
        SafeSubscribe(btnCreateGuild, MouseEvents.OnPress, AudioUtil.OnPress(sound));
        SafeSubscribe(btnCreateGuild, MouseEvents.OnClick, onButtonClick);
    }

    protected override void OnStart()
    {
        base.OnStart();
        btnCreateGuild.GlowIfEnabled(GlowDelay, CreateGuildCost.Type);
    }

    private void ShowPrice()
    {
        var cost = GuildsModel.GuildSettings.CostToCreateGuild;
        missingResourcesComponent.VisibleAndEnabled = !cost.CanAfford();
        missingResourcesComponent.SetData(cost);
        CreateGuildCost = cost = cost.CanAfford() ? cost : Game.Settings.EconomySettings!.GoldToGems(cost);
        var amount = cost.Amount.ToAmountString();
        lblCreateGuildCost.Text =
            cost.CanAfford() ? amount : GuiUtil.ColorLabelText(Game.GeneralSettings!.MissingCurrencyColor, amount);
        currencySprite.SpriteName = cost.Type.GetSpriteName();
    }
}
