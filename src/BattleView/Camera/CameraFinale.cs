using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>From where the battle's camera looks, and at what.</summary>
internal readonly record struct CameraView(Vector3 Target, float Distance, float Pitch, float Yaw)
{
    public static CameraView Lerp(in CameraView a, in CameraView b, float t) => new(
        Vector3.Lerp(a.Target, b.Target, t), float.Lerp(a.Distance, b.Distance, t), float.Lerp(a.Pitch, b.Pitch, t),
        float.Lerp(a.Yaw, b.Yaw, t));
}

/// <summary>
/// The end of a battle: time slows while the camera goes to the wizard who falls, and then it turns to the one who has won. He
/// stays in sight, above the title and beside the prizes.
/// </summary>
internal sealed class CameraFinale
{
    /// <summary>In true seconds, whatever the game's clock does.</summary>
    private const float ToLoser = 0.75f, AtLoser = 2.4f, ToWinner = 0.9f, ResultComes = 4.2f, UntilPrizes = 4.4f, Cut = 0.5f;

    private const float Shortest = 0.7f, SlowUntil = 1.1f, NormalFrom = 1.7f, SlowestTime = 0.28f;

    /// <summary>On its tower, and behind the gate's line.</summary>
    private static readonly Vector3 Platform = new(1.2f, 1.17f, 0);

    private float? time;
    private CameraView shown, cutFrom;
    private float sinceCut = Cut;

    public CameraView Update(in CameraView battle)
    {
        var ended = ShownBattle.Current;
        if (ended is not { Result: { Winner: var winning } result, IsSpectating: false, ViewController: { } views })
        {
            Stop();
            return battle;
        }

        var now = (time = (time ?? 0) + Clock.UnscaledFrameTime).Value;
        Clock.Scale = float.Lerp(SlowestTime, 1, Ease((now - SlowUntil) / (NormalFrom - SlowUntil)));
        sinceCut += Clock.UnscaledFrameTime;
        var (loser, winner) = (views.GetWizard(CreepOwnerUtil.GetOpposite(winning)), views.GetWizard(winning));
        var goal = Follow(now, battle, loser, winner, result.HasRewards);
        return shown = CameraView.Lerp(cutFrom, goal, Ease(sinceCut / Cut));
    }

    /// <summary>On to where the result comes. A click that was meant for the battle does not count.</summary>
    public bool Skip()
    {
        if (time is not (> Shortest and < ResultComes))
            return false;
        (time, cutFrom, sinceCut) = (ResultComes, shown, 0);
        return true;
    }

    /// <summary>Time runs as always.</summary>
    public void Stop()
    {
        if (time == null)
            return;
        time = null;
        Clock.Scale = 1;
    }

    private static CameraView Follow(float now, in CameraView battle, CreepView loser, CreepView winner, bool hasPrizes)
    {
        var fall = At(loser, new Vector3(-1.2f, 0.5f, 0), 10.5f, 34, 4);
        if (now <= AtLoser)
            return CameraView.Lerp(battle, fall, Ease(now / ToLoser));
        // On the way he is left alone: nobody else stands in his picture, cut by its edge.
        if (now > AtLoser + ToWinner / 2)
            BattleObjectView.ViewController?.SendHome();
        var triumph = At(winner, new Vector3(0, 0.56f, 0), 6.4f, 25, 15);
        if (now <= UntilPrizes || !hasPrizes)
            return CameraView.Lerp(fall, triumph, Ease((now - AtLoser) / ToWinner));
        // On the left of the screen, where the prizes leave him room.
        var aside = At(winner, new Vector3(0, 0.6f, 0), 8.4f, 28, -14);
        aside = aside with { Target = aside.Target + Quaternion.FromAngles(0, aside.Yaw, 0) * new Vector3(2.75f, 0, 0) };
        return CameraView.Lerp(triumph, aside, Ease((now - UntilPrizes) / ToWinner));
    }

    /// <param name="shift">From the wizard's breast; x is outwards.</param>
    private static CameraView At(CreepView wizard, Vector3 shift, float distance, float pitch, float yaw)
    {
        var outwards = MathF.Sign(wizard.Transform.Position.x);
        var place = wizard.Transform.Position.SetY(0) + Platform + shift;
        return new CameraView(place with { x = wizard.Transform.Position.x + outwards * (Platform.x + shift.x) }, distance,
            pitch, outwards * yaw);
    }

    private static float Ease(float t)
    {
        t = Scalar.Clamp01(t);
        return t * t * (3 - 2 * t);
    }
}
