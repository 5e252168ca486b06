using Gloamcraft.Battle;

namespace Gloamcraft.Client;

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
    private const float ToLoser = 0.75f, AtLoser = 2.4f, ToWinner = 0.9f, UntilPrizes = 5.2f;

    private const float SlowUntil = 1.1f, NormalFrom = 1.7f, SlowestTime = 0.28f;

    /// <summary>On its tower, and behind the gate's line.</summary>
    private static readonly Vector3 Platform = new(1.2f, 1.17f, 0);

    private float? time;

    public CameraView Update(in CameraView battle)
    {
        if (BattleMaster.Instance is not { BattleHasEnded: true, IsSpectating: false }
            || BattleModel.Instance.LastBattleInfo is not { } end || BattleObjectView.ViewController is not { } views)
        {
            Stop();
            return battle;
        }

        var now = (time = (time ?? 0) + Clock.UnscaledFrameTime).Value;
        Clock.Scale = float.Lerp(SlowestTime, 1, Ease((now - SlowUntil) / (NormalFrom - SlowUntil)));
        var loser = At(views.GetWizard(CreepOwnerUtil.GetOpposite(end.Winner)), new Vector3(-1.2f, 0.5f, 0), 10.5f, 34, 4);
        if (now <= AtLoser)
            return CameraView.Lerp(battle, loser, Ease(now / ToLoser));
        var wizard = views.GetWizard(end.Winner);
        var winner = At(wizard, new Vector3(-0.25f, -0.42f, 0), 8.8f, 31, 15);
        if (now <= UntilPrizes || !end.HasRewards)
            return CameraView.Lerp(loser, winner, Ease((now - AtLoser) / ToWinner));
        // On the left of the screen, where the prizes leave him room.
        var aside = At(wizard, new Vector3(0, 0.6f, 0), 8.4f, 31, 15);
        aside = aside with { Target = aside.Target + Quaternion.FromAngles(0, aside.Yaw, 0) * new Vector3(2.75f, 0, 0) };
        return CameraView.Lerp(winner, aside, Ease((now - UntilPrizes) / ToWinner));
    }

    /// <summary>Time runs as always.</summary>
    public void Stop()
    {
        if (time == null)
            return;
        time = null;
        Clock.Scale = 1;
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
