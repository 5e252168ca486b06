namespace Gloamcraft.BattleView.Tests;

public sealed class EffectPoolTests : IDisposable
{
    private readonly TestHost host = TestHost.Start(start: ViewProgram.Start);

    private static VFXPool Pool => VFXPool.Instance;

    private static SceneObject Template => UnitEffects.Heal!;

    public void Dispose() => host.Dispose();

    [Fact]
    public void An_effect_given_back_twice_is_handed_out_once()
    {
        var effect = Pool.Fetch(Template);
        Pool.Release(Template, effect);
        Pool.Release(Template, effect);
        Assert.Same(effect, Pool.Fetch(Template));
        Assert.NotSame(effect, Pool.Fetch(Template));
    }

    [Fact]
    public void An_effect_that_hung_on_a_unit_comes_back_free_of_it()
    {
        var (effect, unit) = (Pool.Fetch(Template), new SceneObject("Unit"));
        unit.Transform.LocalScale = new Vector3(2, 2, -2);
        effect.SetParent(unit);
        Pool.Release(Template, effect);
        EngineObject.DestroyNow(unit);
        Assert.Equal(Vector3.One, Pool.Fetch(Template).Transform.Scale);
        Assert.True(effect.Alive());
    }

    [Fact]
    public void A_timed_effect_goes_back_after_its_time_and_not_when_it_is_somebody_elses_by_then()
    {
        var effect = Pool.Fetch(Template, 0.5f).GetComponent<VfxPoolingData>()!;
        Pool.UpdateTimedFetches(0.5f);
        Assert.False(effect.IsIdle);
        Pool.UpdateTimedFetches(0.1f);
        Assert.True(effect.IsIdle);

        Pool.Release(Template, Pool.Fetch(Template, 0.5f));
        Assert.Same(effect.SceneObject, Pool.Fetch(Template));
        Pool.UpdateTimedFetches(1);
        Assert.False(effect.IsIdle);
    }

    [Fact]
    public void A_failing_listener_keeps_no_light_on()
    {
        var effect = new SceneObject("Effect");
        effect.AddComponent<Failing>();
        var light = effect.AddComponent<DynamicPointLight>();
        host.Expect("Exception during OnRelease");
        Pool.Release(Template, effect);
        Assert.False(light.EngineEnabled);
    }

    private sealed class Failing : Component, IVfxPoolObject
    {
        public void OnFetch()
        {
        }

        public void OnRelease() => throw new InvalidOperationException();
    }
}
