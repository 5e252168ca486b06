namespace Gloamcraft.BattleView.Tests;

public sealed class EffectPoolTests : IDisposable
{
    private readonly TestHost host = TestHost.Start(start: ViewProgram.Start);

    private static VFXPool Pool => VFXPool.Instance;

    private static SceneObject Template => UnitEffects.Heal!;

    public void Dispose() => host.Dispose();

    [Fact]
    public void Effect_that_was_released_twice_is_reused_once()
    {
        var effect = Pool.Fetch(Template);
        Pool.Release(Template, effect);
        Pool.Release(Template, effect);
        Assert.Same(effect, Pool.Fetch(Template));
        Assert.NotSame(effect, Pool.Fetch(Template));
    }

    [Fact]
    public void Released_effect_is_detached_from_its_unit()
    {
        var effect = Pool.Fetch(Template);
        var unit = new SceneObject("Unit");
        unit.Transform.LocalScale = new Vector3(2, 2, -2);
        effect.SetParent(unit);
        Pool.Release(Template, effect);
        EngineObject.DestroyNow(unit);
        Assert.Equal(Vector3.One, Pool.Fetch(Template).Transform.Scale);
        Assert.True(effect.Alive());
    }

    [Fact]
    public void Timed_effect_is_released_after_its_time_unless_it_was_reused_since()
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
    public void Light_of_a_released_effect_goes_out_although_a_listener_fails()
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
