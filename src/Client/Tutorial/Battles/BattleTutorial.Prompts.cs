using System.Collections;
using Gloamcraft.Battle;
using static Gloamcraft.Client.TutorialBattlesHints;

namespace Gloamcraft.Client;

// Messages that pause the battle. After the player has closed one, the battle is still paused.
public abstract partial class BattleTutorial
{
    /// <summary>In seconds. Clicks in this time are ignored, so that the player does not close the message by accident.</summary>
    private const float IgnoredClickSeconds = 0.5f;

    /// <summary>
    /// Returns the horizontal centre of the unit, and the height of its head plus <paramref name="lift"/> in world units.
    /// </summary>
    public static Vector2 ToScreenSpace(TargetableBattleView target, float lift = 0)
    {
        var camera = BattleCameraController.Camera3D!;
        var head = target.HeadPosition + Vector3.Up * lift;
        return new Vector2(camera.WorldToNScreen((head + target.Transform.Position) / 2).x, camera.WorldToNScreen(head).y);
    }

    /// <param name="closeAfter">In seconds. If it is 0, the hint stays until the script closes it.</param>
    protected static HintRenderer BattleHint(
        string key, HintType type, Func<Vector2> anchor, string? titleKey = null, float closeAfter = 0)
    {
        var title = titleKey == null ? null : NLocalization.Get(titleKey);
        var hint = KeepAnchored(Show(type, title, NLocalization.Get(key), anchor()), anchor);
        if (closeAfter > 0)
            hint.InvokeAfterSeconds(closeAfter, hint.Close);
        return hint;
    }

    /// <summary>The hint follows the unit, and stays at its last position when the unit dies.</summary>
    protected static HintRenderer BattleHint(string key, HintType type, Creep creep, float closeAfter = 0)
    {
        var view = Master.ViewController!.GetCreepView(creep)!;
        var place = ToScreenSpace(view);
        return BattleHint(key, type, Place, closeAfter: closeAfter);

        Vector2 Place() => place = view.Alive() && Controller.AllCreeps.Contains(creep) ? ToScreenSpace(view) : place;
    }

    protected IEnumerator ModalHint(string key, Creep creep, HintType type) => ModalizeHint(BattleHint(key, type, creep));

    protected IEnumerator ModalHint(string key, string? titleKey, Func<Vector2> anchor, HintType type) =>
        ModalizeHint(BattleHint(key, type, anchor, titleKey));

    protected IEnumerator ModalHintCenter(string key) =>
        ModalHint(key, null, static () => new Vector2(0.5f * Screen.Width, 0.4f * Screen.Height), HintType.BattleMessageHint);

    /// <summary>Waits until the player clicks on this card. Other clicks are ignored.</summary>
    protected IEnumerator TapCardToContinue(CardRendererSelectable card, string key, HintType type)
    {
        var hint = BattleHint(key, type, () => NComponentPositioningHelper.ToRootSpace(card, NComponentPosition.TopCenter));
        PauseBattle();
        TutorialOverlay.ShowClickBlocker(showTapToContinue: true);
        GuiSettingsZL.Add(card);
        yield return WaitForClick(card);
        GuiSettingsZL.Remove(card);
        TutorialOverlay.HideClickBlocker();
        hint.OrNull()?.Close();
    }

    protected IEnumerator TapToContinue()
    {
        PauseBattle();
        var blocker = TutorialOverlay.ShowClickBlocker(showTapToContinue: true);
        yield return new WaitForSeconds(IgnoredClickSeconds);
        yield return WaitForClick(blocker);
        TutorialOverlay.HideClickBlocker();
        HintController.Instance.CloseAll(force: false);
    }

    private IEnumerator ModalizeHint(HintRenderer hint)
    {
        yield return TapToContinue();
        hint.OrNull()?.Close();
    }
}
