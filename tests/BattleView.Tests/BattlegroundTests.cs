using System.Linq;

namespace Gloamcraft.BattleView.Tests;

public class BattlegroundTests
{
    public static IEnumerable<object[]> GroundsAndWidths =>
        from ground in Enum.GetNames<Gloamcraft.Battle.BattlegroundMapEnum>()
        from width in new[] { 480, 864 }
        select new object[] { ground, width };

    [DisplayTheory]
    [MemberData(nameof(GroundsAndWidths))]
    public void Battleground_fills_the_narrowest_and_the_widest_screen_wherever_the_camera_moves(string ground, int width)
    {
        using var host = TestHost.Start(HostMode.Hidden, width, 360, ViewProgram.Start);
        host.Load(ground);
        // The intro shows a GUI element, and this test has no GUI.
        EngineObject.DestroyNow(SceneObject.FindComponent<IntroAnimationEvents>());
        SceneObject.Find("/Stage/Intro")!.AddComponent<EmptyIntroHandlers>();
        Camera.Main!.BackgroundColor = Color.Magenta;

        for (var moment = 0; moment < 24; moment++)
        {
            BattleCameraController.Instance!.UpdateCamera();
            if (moment == 12)
                SceneObject.FindComponent<StateMachine>()!.SetTrigger("End");
            host.Step(0.3);
            Assert.Equal(0, Screen.Target.ReadPixels().Count(pixel => pixel == new Color32(255, 0, 255)));
        }
    }

    [Theory]
    [InlineData(1422, 30)]
    [InlineData(1067, 40)]
    [InlineData(1760, 26.67f)]
    public void The_field_is_equally_wide_on_all_but_the_widest_screens(int width, float fieldOfView)
    {
        using var host = TestHost.Start(width: width, start: ViewProgram.Start);
        host.Load("Forest");
        var rest = Camera.Main!.Transform.Position;

        BattleCameraController.Instance!.UpdateCamera();

        Assert.Equal(fieldOfView, Camera.Main.FieldOfView, 0.02f);
        Assert.Equal(0, Vector3.Distance(rest, Camera.Main.Transform.Position), 0.001f);
    }

    [Fact]
    public void Camera_shake_ends_after_its_time_and_leaves_no_object()
    {
        using var host = TestHost.Start(start: ViewProgram.Start);
        VFXCameraShake.Big();
        host.Step(frames: 3);
        Assert.NotEqual(Vector3.Zero, VFXCameraShake.TotalShake);

        host.Step(frames: 60);

        Assert.Equal(Vector3.Zero, VFXCameraShake.TotalShake);
        Assert.Null(SceneObject.Find("ShakeBig"));
    }

    private sealed class EmptyIntroHandlers : Component
    {
        public void IntroCameraCreateSpawner() { }
        public void IntroCameraCreateWizards() { }
        public void IntroCameraShowFightSign() { }
    }
}
