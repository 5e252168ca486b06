using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The page of an arena: its island, the trophies that reach it, and the cards that can be found from there.</summary>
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

    /// <summary>Stands in place of the cards of an arena that is still to come.</summary>
    [Authored(Required = true)] private NGroup TeaserGroup;

    /// <summary>Ribbon and plate with the arena's name, number and trophies.</summary>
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

    /// <summary>From the bottom up: the cards, their heading, the sign. What is left is the island's.</summary>
    private void Arrange()
    {
        if (CardUnlockList?.Parent is not { } content)
            return;
        var unit = Dimension.ScaledPixelsToReal(1f);
        var scale = NScreen.IsSmallAspectRatio ? Screen.Width / (unit * Screen.DefaultWidth) : 1f;
        content.Transform.LocalScale = Vector3.One * scale;
        content.Resize(Width / scale, Height / scale);

        var cards = CardUnlockList.DataProvider?.Count ?? 0;
        // A narrow window is high, and has room for larger cards.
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

    /// <summary>As large as the height allows, if the row then fits the width.</summary>
    private static float CardScale(int cards, float spare, float width)
    {
        var growth = cards <= MostCardsInOneRow
            ? CardGrowth
            : CrowdedGrowth * Scalar.Clamp(width / Screen.DefaultWidth, 1f, MostWidening);
        return MathF.Min(growth * spare, (width - 4f * Margin) / (CardStep * Scalar.Clamp(cards, 1, MostCardsInOneRow)));
    }

    /// <summary>In the middle of the page, with its lower edge at a height. Gives its upper edge.</summary>
    private static float PutBelow(NComponent part, float bottom, float scale)
    {
        part.Transform.LocalScale = Vector3.One * scale;
        var top = bottom - part.Height * scale;
        part.MoveTo((part.Parent!.Width - part.Width * scale) / 2f, top);
        return top;
    }
}
