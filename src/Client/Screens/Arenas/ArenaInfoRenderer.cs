using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The page of an arena with its island, the required trophies, and the cards that it unlocks.</summary>
public sealed partial class ArenaInfoRenderer : NRenderer
{
    private const int MostCardsInOneRow = 9;
    private const float TeaserGrowth = 1.1f, CardGrowth = 1.35f, CrowdedGrowth = 1.12f, MostWidening = 1.08f;
    private const float CardStep = 116f, HeadingGap = 10f, SignGap = 20f, Margin = 10f;

    [Authored(Required = true)] private NComponent ArenaBadge;
    [Authored(Required = true)] private NLabel ArenaLabel;
    [Authored(Required = true)] private NComponent ArenaNameLabel;
    [Authored(Required = true)] private NLabel TrophiesAmount;
    [Authored(Required = true)] private NList CardUnlockList;
    [Authored(Required = true)] private NComponent CardsUnlockLabel;

    /// <summary>Shown instead of the cards for an arena that is not available yet.</summary>
    [Authored(Required = true)] private NGroup TeaserGroup;

    /// <summary>Contains the arena's name, number and trophies.</summary>
    [Authored(Required = true)] private NComponent sign;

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
        Arrange();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        Arrange();
    }

    /// <summary>
    /// Places the cards, their heading and the sign from the bottom upwards. The remaining space is used by the island.
    /// </summary>
    private void Arrange()
    {
        if (CardUnlockList?.Parent is not { } content)
            return;
        var unit = Dimension.ScaledPixelsToReal(1f);
        var scale = NScreen.IsSmallAspectRatio ? Screen.Width / (unit * Screen.DefaultWidth) : 1f;
        content.Transform.LocalScale = Vector3.One * scale;
        content.Resize(Width / scale, Height / scale);

        var cards = CardUnlockList.DataProvider?.Count ?? 0;
        // A narrow window has more height, so the cards can be larger.
        var spare = content.Height / (unit * Screen.DefaultHeight);
        var top = TeaserGroup.Visible
            ? PutBelow(TeaserGroup, content.Height - Margin * unit, TeaserGrowth * spare)
            : PutBelow(CardUnlockList, content.Height - Margin * unit, CardScale(cards, spare, content.Width / unit));
        if (CardsUnlockLabel.Visible)
            top = PutBelow(CardsUnlockLabel, top - HeadingGap * unit, spare);
        signBottom = top - SignGap * unit * spare;
        PutBelow(sign, signBottom, SignSize);
        PlaceIsland(away);
    }

    /// <summary>The cards are as large as the height allows, unless the row would be too wide.</summary>
    private static float CardScale(int cards, float spare, float width)
    {
        var growth = cards <= MostCardsInOneRow
            ? CardGrowth
            : CrowdedGrowth * Scalar.Clamp(width / Screen.DefaultWidth, 1f, MostWidening);
        return MathF.Min(growth * spare, (width - 4f * Margin) / (CardStep * Scalar.Clamp(cards, 1, MostCardsInOneRow)));
    }

    /// <summary>
    /// Centres the component horizontally with its lower edge at the given height. Returns the position of its upper edge.
    /// </summary>
    private static float PutBelow(NComponent part, float bottom, float scale)
    {
        part.Transform.LocalScale = Vector3.One * scale;
        var top = bottom - part.Height * scale;
        part.MoveTo((part.Parent!.Width - part.Width * scale) / 2f, top);
        return top;
    }
}
