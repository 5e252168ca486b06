/*
 * Shows a sprite and a 3D glow while the card is upgradable. DataChanged creates the 3D part once,
 * then only switches its visibility, and for an upgradable card also sets colours and triggers the
 * animation. EngineUpdate keeps the glow's renderers in drawing order with the frame.
 */
namespace Gloamcraft.Client;

/// <summary>The glow around a card that can be upgraded. Its 3D part is created when it is first needed.</summary>
public class CardRendererUpgradeGlow : BaseCardRenderer
{
    public const string GlowTemplatePath = "UIPrefabs/EditDeck/CardRendererUpgradeGlow";

    /// <summary>The glow is drawn directly above this widget.</summary>
    [Authored] private UIWidget? frame;

    [Authored] private NComponent? upgradeGlowSprite;

    private CardUpgradeNComponent6D? upgradeGlow;
    private Renderer[] glowRenderers = [];

    protected override void DataChanged()
    {
        base.DataChanged();
        var upgradable = CardIsUpgradable;
        if (upgradable && upgradeGlow == null)
            CreateGlow();
        upgradeGlowSprite?.Visible = upgradable;
        upgradeGlow?.Visible = upgradable;
        // The colours below need a card, and upgradeGlow exists from here on because it was
        // created above.
        if (!upgradable)
            return;
        var colors = Game.GeneralSettings!;
        upgradeGlowSprite?.Widget!.ColorOver = SpellDefinition!.IsReadyToRankUp
            ? colors.BigUpgradeColor
            : colors.MiniUpgradeColor;
        upgradeGlow!.SetGlowColor(SpellDefinition);
        upgradeGlow.TriggerAnimations();
    }

    protected override void EngineUpdate()
    {
        if (frame.OrNull()?.DrawCall.OrNull()?.Material is not { } below)
            return;
        // Repeated on each update to follow changes of the frame's material or queue. With a frame
        // queue of 3000, three renderers get 3000, 3001 and 3002.
        for (var i = 0; i < glowRenderers.Length; i++)
            glowRenderers[i].Material?.RenderQueue = below.RenderQueue + i;
    }

    private void CreateGlow()
    {
        upgradeGlow = InstantiateChild<CardUpgradeNComponent6D>(GlowTemplatePath)!;
        glowRenderers = [.. upgradeGlow.SceneObject.GetComponentsInChildren<Renderer>(true)];
        SetLayout<NAbsoluteLayout>();
        ForceResize();
    }
}
