using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The page of an arena: its badge, the trophies that reach it, and the cards that can be found from there on.</summary>
public sealed class ArenaInfoRenderer : NRenderer
{
    private const float ContentHeightOnWideScreens = 720f;

    [Authored(Required = true)] private NComponent ArenaBadge;
    [Authored(Required = true)] private NLabel ArenaLabel;
    [Authored(Required = true)] private NLabel ArenaNameLabel;
    [Authored(Required = true)] private NLabel TrophiesAmount;
    [Authored(Required = true)] private NList CardUnlockList;
    [Authored(Required = true)] private NComponent CardsUnlockLabel;

    /// <summary>Stands in place of the cards of an arena that is still to come.</summary>
    [Authored(Required = true)] private NGroup TeaserGroup;

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not ArenaInfo { ArenaLevel: var level } arena)
            return;
        ArenaBadge.Texture!.mainTexture = ArenaUtil.GetArenaIcon(level);
        ArenaNameLabel.Label!.Text = ArenaUtil.GetArenaName(level);
        ArenaLabel.Label!.Text = arena.IsTeaser
            ? NLocalization.Get("legendary_teaser_arena_indentificator")
            : ArenaUtil.GetArenaIdentificatorName(level);
        TrophiesAmount.Label!.Text =
            arena.IsTeaser ? ArenaUtil.TrophiesText(arena.AscentTrophies) : ArenaUtil.GetTrophiesNeeded(level);
        CardUnlockList.DataProvider = CardModel.Instance.NewCardsForRank(level);
        CardsUnlockLabel.VisibleAndEnabled = CardUnlockList.VisibleEnabledAndIncludeInLayout = !arena.IsTeaser;
        TeaserGroup.VisibleEnabledAndIncludeInLayout = arena.IsTeaser;
        if (arena.IsTeaser)
            AutofitUtil.FitToVerticalLayout(TeaserGroup);
        else
            AutofitUtil.FitToGridLayout(CardUnlockList);
        CardUnlockList.Parent!.ForceResize();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        if (CardUnlockList?.Parent is not { } content)
            return;
        var scale = NScreen.IsSmallAspectRatio ? Screen.Width / Dimension.ScaledPixelsToReal(Screen.DefaultWidth) : 1f;
        var height = Dimension.ScaledPixelsToReal(ContentHeightOnWideScreens);
        content.Transform.LocalScale = Vector3.One * scale;
        content.Resize(Width / scale, height / scale);
        content.MoveTo(0f, Height - height);
    }
}
