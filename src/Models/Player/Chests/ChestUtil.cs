using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The models, pictures and names of the chest types.</summary>
public static class ChestUtil
{
    public const string ClaimableChestButtonSprite = "ui_btn_yellow_regular";
    public const string OpeningChestButtonSprite = "ui_btn_green_reg";
    public const string LockedChestButtonSprite = "ui_btn_gray_reg";
    public const string EmptyChestButtonSprite = LockedChestButtonSprite;

    private const string TextureFolder = "UITextures/Chests/";

    public static string GetTemplatePath(ChestType type) => "Chests/" + type switch
    {
        ChestType.SmallQuestChest => "QuestChest_Easy",
        ChestType.MediumQuestChest => "QuestChest_Medium",
        ChestType.BigQuestChest => "QuestChest_Hard",
        >= ChestType.GuildChestLvl1 and <= ChestType.GuildChestLvl10 => "Chest_GuildChest",
        >= ChestType.ChestArena1 and <= ChestType.ChestArena5 => $"Chest_Arena{type - ChestType.ChestArena1 + 1}",
        _ => $"Chest_{type}",
    };

    /// <summary>Only the chests in the slots and in the shop have a texture.</summary>
    public static Texture? LoadChestTexture(ChestType type) =>
        TextureName(type) is { } name ? NResources.Load<Texture>(TextureFolder + name) : null;

    /// <summary>Only the chests in the slots have it.</summary>
    public static TextureData? LoadChestTextureData(ChestType type) =>
        type is >= ChestType.WoodenChest and <= ChestType.PlatinumChest
        ? NResources.Load<TextureData>($"{TextureFolder}{TextureName(type)}_textureData")
        : null;

    public static ChestInfo CreateChestInfo(ChestType type, int level, ChestInfo.ChestState state) =>
        new() { type = type, level = level, state = state };

    private static string? TextureName(ChestType type) => type switch
    {
        ChestType.WoodenChest => "ui_chest_B",
        ChestType.SilverChest => "ui_chest_A",
        ChestType.GoldChest => "ui_chest_C",
        ChestType.PlatinumChest => "ui_chest_D",
        ChestType.QuartzChest => "ui_chest_shop_quartz",
        ChestType.DiamondChest => "ui_chest_shop_diamond",
        ChestType.ObsidianChest => "ui_chest_shop_obsidian",
        _ => null,
    };
}

public static class ChestTypeExtensions
{
    public static ChestContentSettings? Settings(this ChestType type) => Game.Settings.GetChestContentSettings(type);

    public static string GetLocalizedName(this ChestType type) => NLocalization.Get($"chest_{(int)type}_description");
}

public static class ChestOfferExtensions
{
    public static CurrencyType GetProperCurrencyType(this ChestOfferInfo offer) => offer.prices!.ProperCurrency;

    public static int Cost(this ChestOfferInfo offer) => offer.prices!.Value(offer.prices!.ProperCurrency);
}
