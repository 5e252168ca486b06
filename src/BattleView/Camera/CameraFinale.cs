using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The target point of a camera, and the distance and angles from which it looks at it.</summary>
internal readonly record struct CameraView(Vector3 Target, float Distance, float Pitch, float Yaw)
{
    public static CameraView Lerp(in CameraView a, in CameraView b, float t) => new(
        Vector3.Lerp(a.Target, b.Target, t), float.Lerp(a.Distance, b.Distance, t), float.Lerp(a.Pitch, b.Pitch, t),
        float.Lerp(a.Yaw, b.Yaw, t));
}

/// <summary>
/// The camera movement at the end of a battle. Time slows down while the camera moves to the defeated wizard. It then turns
/// to the winner and keeps him in view, above the title and beside the rewards.
/// </summary>
internal sealed class CameraFinale
{
    /// <summary>Measured in real seconds, independent of the game's time scale.</summary>
    private const float ToLoser = 0.75f, AtLoser = 2.4f, ToWinner = 0.9f, ResultComes = 4.2f, UntilPrizes = 4.4f, Cut = 0.5f;

    private const float Shortest = 0.7f, SlowUntil = 1.1f, NormalFrom = 1.7f, SlowestTime = 0.28f;

    /// <summary>The wizard's position relative to the gate: on top of its tower and behind its front.</summary>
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
        var loser = views.GetWizard(CreepOwnerUtil.GetOpposite(winning));
        var winner = views.GetWizard(winning);
        var goal = Follow(now, battle, loser, winner, result.HasRewards);
        return shown = CameraView.Lerp(cutFrom, goal, Ease(sinceCut / Cut));
    }

    /// <summary>
    /// Jumps to the moment when the result is shown. Clicks in the first moments are ignored, because they were meant for the
    /// battle.
    /// </summary>
    public bool Skip()
    {
        if (time is not (> Shortest and < ResultComes))
            return false;
        time = ResultComes;
        cutFrom = shown;
        sinceCut = 0;
        return true;
    }

    /// <summary>Resets the time scale.</summary>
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
        // The other units disappear, because they would be cut off at the edge of the picture.
        BattleObjectView.ViewController?.ShrinkUnits(Clock.UnscaledFrameTime);
        // From this side, the near tower stands beside the title and not behind it.
        var triumph = At(winner, new Vector3(0, 0.56f, 0), 6.4f, 25, 42);
        if (now <= UntilPrizes || !hasPrizes)
            return CameraView.Lerp(fall, triumph, Ease((now - AtLoser) / ToWinner));
        // The winner is shown on the left of the screen, which leaves room for the rewards. On both sides of the field, the
        // camera looks to the left, past the near tower.
        var aside = At(winner, new Vector3(0, 0.6f, 0), 8.4f, 28, 0) with { Yaw = -10 };
        aside = aside with { Target = aside.Target + Quaternion.FromAngles(0, aside.Yaw, 0) * new Vector3(2.75f, 0, 0) };
        return CameraView.Lerp(triumph, aside, Ease((now - UntilPrizes) / ToWinner));
    }

    /// <param name="shift">The offset from the wizard's chest. Positive x points away from the centre of the field.</param>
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
