using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Contains the 3D effect that some cards have in the hand.</summary>
public class CardInHandVfxHolder : NComponent6D
{
    public const string CardReadyTemplatePath = "UIPrefabs/Battle/CardReadyVFX";

    private IHasVfxCard? currentCard;
    private SceneObject? cardReadyVFX;

    /// <summary>The view comes from the view pool.</summary>
    public CardInHandVfx? View { get; private set; }

    public void UpdateVfx(CardInfo? card)
    {
        if (card as IHasVfxCard == currentCard)
            return;
        ReturnView();
        currentCard = card as IHasVfxCard;
        Visible = currentCard != null;
        if (currentCard == null || ViewPool.Fetch(currentCard, true, false) is not CardInHandVfx view)
            return;
        View = view;
        view.Transform.SetParent(Transform, false);
        view.Transform.LocalRotation = Quaternion.Identity;
        view.SceneObject.SetLayerRecursively(Layer);
        Object3dRoot = view.SceneObject;
    }

    public void ShowCardReadyVFX()
    {
        if (!cardReadyVFX.Alive())
            cardReadyVFX = InstantiateTemplate(CardReadyTemplatePath);
        cardReadyVFX?.Active = true;
    }

    public void HideCardReadyVFX() => cardReadyVFX.OrNull()?.Active = false;

    private void ReturnView()
    {
        if (View.Alive())
        {
            Object3dRoot = null;
            View.Transform.SetParent(null, false);
            View.Dispose();
        }
        View = null;
    }
}
