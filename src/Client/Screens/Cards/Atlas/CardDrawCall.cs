using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// Draws all card pictures of a hand in one draw call. The pictures come from an atlas of the battle's cards. Values that
/// differ per card are passed to the shader in arrays, and each quad contains its index.
/// </summary>
public class CardDrawCall : EmbeddedDrawCall
{
    /// <summary>The length of the arrays in the shader. Further cards are not drawn.</summary>
    public const int MaxCards = 25;

    private const int FullHand = 4;

    private static readonly int GrayFactorId = ShaderProperty.Id("_GrayFactor");
    private static readonly int ProgressVectorId = ShaderProperty.Id("_ProgressVector");

    private readonly float[] grayOuts = new float[MaxCards];
    private readonly Vector4[] progress = new Vector4[MaxCards];

    [Authored(Required = true)] private CardsScreenshot screenshot;

    /// <summary>Null outside a battle.</summary>
    public CardsScreenshotAtlas? Atlas { get; private set; }

    /// <summary>The names of all pictures that a hand can show in this battle, without duplicates.</summary>
    public static List<string> SpriteNamesOf(BattleSimulator battle)
    {
        var names = new List<string>();
        if (battle.UserPlayer is { } user && (user.CardsInHand.CardLimit < FullHand || user.Deck.CardList.Count < FullHand))
            names.Add(CardResources.LockedCard);
        foreach (var player in (WizardPlayer?[])[battle.LeftPlayer, battle.RightPlayer])
            names.AddRange(player?.Deck.CardList.Select(card => card.SpriteName) ?? []);
        return [.. names.Distinct()];
    }

    /// <summary>The atlas is created here, because the battle may not have been initialised when its scene was created.</summary>
    protected override void EngineStart()
    {
        base.EngineStart();
        if (BattleMaster.Instance.Simulator is not { } battle)
            return;
        Atlas = screenshot.DoTheScreenshot(SpriteNamesOf(battle));
        Material!.MainTexture = Atlas.Texture;
    }

    protected override void WriteGeometryToBuffers(UIWidget widget, int index)
    {
        if (index >= MaxCards)
            return;
        var geometry = widget.Geometry;
        var middle = Vector2.Zero;
        for (var i = 0; i < geometry.uvs.size; i++)
            middle += geometry.uvs.buffer![i] / geometry.uvs.size;
        geometry.WriteIndexToUV2(index);
        geometry.uvs3.Clear();
        geometry.uvs3.AddRange(middle, geometry.verts.size);
        base.WriteGeometryToBuffers(widget, index);
    }

    protected override void UpdateMaterial()
    {
        for (var i = 0; i < Math.Min(ChildWidgets.size, MaxCards); i++)
        {
            if (ChildWidgets.buffer![i] is CardSprite card)
            {
                grayOuts[i] = card.GrayOut;
                progress[i] = card.Progress;
            }
        }
        Material!.SetFloats(GrayFactorId, grayOuts);
        Material.SetVectors(ProgressVectorId, progress);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        Atlas?.Destroy();
    }
}
