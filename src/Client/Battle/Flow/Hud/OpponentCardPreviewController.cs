using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Shows the number of cards in a wizard's hand as a stack of card backs.</summary>
public class OpponentCardPreviewController : NGroup
{
    private const float MoveDuration = 0.3f;

    [Authored(Required = true)] public NComponent CardTemplate;

    /// <summary>The top card comes first.</summary>
    private readonly List<NComponent> cards = [];

    [Authored] private Dimension cardWidth;
    [Authored] private Dimension cardHeight;
    [Authored] private Dimension cardOffsetX;
    [Authored] private Dimension cardOffsetY;
    [Authored] private int startCardDepth;

    private WizardPlayer? wizard;

    public IReadOnlyList<NComponent> Cards => cards;

    public void Initialize(WizardPlayer? player)
    {
        wizard = player;
        if (player == null)
            return;
        while (cards.Count < player.CardsInHand.Cards.Count)
            AddBack();
        SafeSubscribe(player.CardsInHand.CardAddedToHand, _ => UpdateCardPreview());
        SafeSubscribe(player.CardsInHand.CardInHandRemoved, _ => UpdateCardPreview());
    }

    private static void Move(NComponent back, Vector2 from, Vector2 to, Action? callback = null)
    {
        back.StopAllAnimations(skipCallback: true);
        back.AddAnimation01(t => back.MoveTo(Vector2.Lerp(from, to, t)), MoveDuration, callback: callback);
    }

    private void UpdateCardPreview()
    {
        var held = wizard!.CardsInHand.Cards.Count;
        while (cards.Count > held)
            LiftTopBack();
        while (cards.Count < held)
        {
            var back = AddBack();
            Move(back, new Vector2(Width + cardWidth, Height - cardHeight), back.Position, Arrange);
        }
    }

    private NComponent AddBack()
    {
        var back = GuiUtil.InstantiateNComponent(this, CardTemplate)!;
        back.Resize(cardWidth, cardHeight);
        cards.Add(back);
        Arrange();
        return back;
    }

    private void LiftTopBack()
    {
        var back = cards[0];
        cards.RemoveAt(0);
        back.IncludeInLayout = false;
        Move(back, back.Position, back.Position - new Vector2(0f, back.Height), () =>
        {
            DestroyNow(back.SceneObject);
            Arrange();
        });
    }

    private void Arrange()
    {
        for (var i = 0; i < cards.Count; i++)
        {
            cards[i].Widget!.depth = startCardDepth + cards.Count - 1 - i;
            cards[i].LayoutSettings!.LeftOffset.SetAbsolute(i * cardOffsetX.ActualValue);
            cards[i].LayoutSettings!.BottomOffset.SetAbsolute(i * cardOffsetY.ActualValue);
        }
        ForceResize();
    }
}
