using BenchmarkDotNet.Attributes;
using Gloamcraft.Platform;

namespace Gloamcraft.Benchmarks;

/// <summary>Measures the engine itself: a frame with many objects, and copying a template.</summary>
[InProcess]
[MemoryDiagnoser]
public class FrameBenchmarks
{
    private TestHost host;
    private SceneObject template;

    private sealed class Counter : Component
    {
        public int Frames;
        protected override void EngineUpdate() => Frames++;
    }

    [GlobalSetup]
    public void Start()
    {
        host = TestHost.Start();
        for (var i = 0; i < 1000; i++)
            new SceneObject("Object").AddComponent<Counter>();
        template = new SceneObject("Template") { Active = false };
        template.AddComponent<Counter>();
        new SceneObject("Child").Transform.SetParent(template.Transform);
        host.Step(frames: 10);
    }

    [GlobalCleanup]
    public void Stop() => host.Dispose();

    [Benchmark(Description = "A frame of 1,000 objects with an update")]
    public void Frame() => Host.Step(TestHost.FrameTime);

    [Benchmark(Description = "10,000 copies of a template, and their end")]
    public void Copies()
    {
        for (var i = 0; i < 10_000; i++)
            EngineObject.DestroyNow(Content.Clone(template));
    }
}
