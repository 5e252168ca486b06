/*
 * Draws one number with a matching icon and can take itself out of the layout when there is
 * nothing to show. The three property setters go through Change, which stores a different value
 * and calls Redraw. Redraw then sets visibility, text and sprite from the fields.
 */
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Shows the icon and value of one of a card's statistics.</summary>
public class CardIcon : NGroup
{
    public enum IconType
    {
        Mana = 0,
        MeleeDamage = 1,
        Health = 2,
        Timer = 3,
        RangedDamage = 4,
        SplashDamage = 5,
    }

    [Authored] private IconType iconType;
    [Authored] private int valueInIcon;
    [Authored] private bool hideWhenZero;

    public IconType Type { get => iconType; set => Change(ref iconType, value); }

    public int Value { get => valueInIcon; set => Change(ref valueInIcon, value); }

    public bool HideWhenZero { get => hideWhenZero; set => Change(ref hideWhenZero, value); }

    public NLabel? ManaCostLabel => MainLabel;

    public string? IconSpriteName => iconType switch
    {
        IconType.Mana => "Gem_large",
        IconType.MeleeDamage => "melee_damage_icon",
        IconType.Health => "health_icon",
        IconType.Timer => "timer_icon",
        IconType.RangedDamage => "ranged_damage_icon",
        IconType.SplashDamage => "splash_damage_icon",
        _ => null,
    };

    /// <summary>
    /// Splash is tested first, so a melee attack with splash gets the splash icon.
    /// </summary>
    public static IconType IconTypeForDamage(AttackStrategySettings attack) =>
        attack.IsSplash ? IconType.SplashDamage : attack.IsMelee ? IconType.MeleeDamage : IconType.RangedDamage;

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }

    private void Redraw()
    {
        // With hideWhenZero set, negative values are hidden too, not just 0.
        var shown = !hideWhenZero || valueInIcon > 0;
        // The parent is laid out again only if visibility really changes, so a change from 3 to 4
        // costs no layout pass.
        if (Visible != shown || IncludeInLayout != shown)
        {
            VisibleAndIncludeInLayout = shown;
            Parent?.ForceResize();
        }
        MainLabel!.Label!.Text = valueInIcon.ToStringLookup();
        Sprite!.SpriteName = IconSpriteName;
    }
}
