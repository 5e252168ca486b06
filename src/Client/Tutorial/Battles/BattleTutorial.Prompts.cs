using System.Collections;
using Gloamcraft.Battle;
using static Gloamcraft.Client.TutorialBattlesHints;

namespace Gloamcraft.Client;

// Words for which the battle stands still. It is still paused when they have been clicked away.
public abstract partial class BattleTutorial
{
    /// <summary>So that a click that was meant for something else doesn't take the words away unread.</summary>
    private const float DeafSeconds = 0.5f;

    /// <summary>Across, the middle of the unit; in height its head, or so much above that in the world.</summary>
    public static Vector2 ToScreenSpace(TargetableBattleView target, float lift = 0)
    {
        var (camera, head) = (BattleCameraController.Camera3D!, target.HeadPosition + Vector3.Up * lift);
        return new Vector2(camera.WorldToNScreen((head + target.Transform.Position) / 2).x, camera.WorldToNScreen(head).y);
    }

    protected static HintRenderer BattleHint(string key, HintType type, Func<Vector2> anchor) =>
        KeepAnchored(Show(type, null, NLocalization.Get(key), anchor()), anchor);

    protected IEnumerator ModalHint(string key, Creep creep, HintType type)
    {
        var view = Master.ViewController!.GetCreepView(creep)!;
        return ModalizeHint(BattleHint(key, type, () => ToScreenSpace(view)));
    }

    protected IEnumerator ModalHintCenter(string key) =>
        ModalizeHint(BattleHint(key, HintType.BattleMessageHint,
            static () => new Vector2(0.5f * Screen.Width, 0.4f * Screen.Height)));

    protected IEnumerator TapToContinue()
    {
        var tapped = new RoutineSemaphore(1);
        PauseBattle();
        var blocker = TutorialOverlay.ShowClickBlocker(showTapToContinue: true);
        yield return new WaitForSeconds(DeafSeconds);
        SafeSubscribe(blocker, MouseEvents.OnClick, tapped.Notify);
        yield return tapped;
        TutorialOverlay.HideClickBlocker();
        HintController.Instance.CloseAll(force: false);
    }

    private IEnumerator ModalizeHint(HintRenderer hint)
    {
        yield return TapToContinue();
        hint.OrNull()?.Close();
    }
}
