using System.Linq;

namespace Gloamcraft.Battle.Tests;

public class NumberTests
{
    private static readonly NFloat Lowest = NFloat.CreateFromRawValue(long.MinValue);

    public static TheoryData<string, NFloat, long> Raws => new()
    {
        { "0.1", 0.1f, 6554 },
        { "-0.1", -0.1f, -6554 },
        { "half a step", 1 / 131072f, 0 },
        { "one and a half", 3 / 131072f, 2 },
        { "minus one and a half", -3 / 131072f, -2 },
        { "minus two and a half", -5 / 131072f, -2 },
        { "an int beyond 24 bits", 16777217, 16777216L << 16 },
        { "an int below them", 16777215, 16777215L << 16 },
        { "a great int", -2147483647, -2147483648L << 16 },
        { "extension of an int", 16777217.ToNFloat(), 16777217L << 16 },
        { "from a raw value", new NFloat(1L), 1 },
        { "wrapping sum", NFloat.MaxValue + NFloat.Epsilon, long.MinValue },
        { "wrapping product", (NFloat)65536 * 32768, -2147483648L << 16 },
        { "third", (NFloat)1 / 3, 21845 },
        { "minus third", (NFloat)(-1) / 3, -21845 },
        { "halved toward zero", -NFloat.Epsilon / 2, 0 },
        { "halved down", -NFloat.Epsilon * NFloat.Half, -1 },
        { "lowest by minus one step", Lowest / -NFloat.Epsilon, 0 },
        { "remainder", (NFloat)(-7) % 3, -65536 },
        { "square", ((NFloat)46340).Squared, 2147395600L << 16 },
        { "too great a square", ((NFloat)46341).Squared, long.MaxValue },
        { "round 2.5", ((NFloat)2.5f).Round(), 2 << 16 },
        { "round 3.5", ((NFloat)3.5f).Round(), 4 << 16 },
        { "round -2.5", ((NFloat)(-2.5f)).Round(), -2 << 16 },
        { "floor -0.5", ((NFloat)(-0.5f)).Floor(), -1 << 16 },
        { "ceiling -0.5", ((NFloat)(-0.5f)).Ceiling(), 0 },
        { "ceiling 0.5", ((NFloat)0.5f).Ceiling(), 1 << 16 },
        { "sin 0", MathNFloat.Sin(0), 0 },
        { "sin of half pi", MathNFloat.Sin(MathNFloat.HalfPi), 65536 },
        { "sin of pi", MathNFloat.Sin(MathNFloat.Pi), 0 },
        { "sin of minus half pi", MathNFloat.Sin(-MathNFloat.HalfPi), -65536 },
        { "sin of two pi", MathNFloat.Sin(MathNFloat.TwoPi), 0 },
        { "sin of one and a half pi", MathNFloat.Sin(MathNFloat.Pi + MathNFloat.HalfPi), -65536 },
        { "sin 1", MathNFloat.Sin(1), 55191 },
        { "cos 0", MathNFloat.Cos(0), 65537 },
        { "cos of half pi", MathNFloat.Cos(MathNFloat.HalfPi), 0 },
        { "cos of pi", MathNFloat.Cos(MathNFloat.Pi), -65536 },
        { "cos 1", MathNFloat.Cos(1), 35420 },
        { "sqrt 4", MathNFloat.Sqrt(4), 131072 },
        { "sqrt 2", MathNFloat.Sqrt(2), 92681 },
        { "sqrt of a step", MathNFloat.Sqrt(NFloat.Epsilon), 256 },
        { "greatest exact sqrt", MathNFloat.Sqrt(new NFloat((1L << 46) - 1)), 2147483647 },
        { "sqrt turned negative", MathNFloat.Sqrt(new NFloat(1L << 46)), -32768L << 16 },
        { "bounds exchanged", MathNFloat.Clamp(-1, 10, 0), 0 },
        { "beyond the end", MathNFloat.Lerp(0, 10, 1.5f), 15 << 16 },
        { "eased beyond the end", EasingFunctionsNFloat.EaseOutQuadratic(1.5f), 49152 },
        { "a tick", Tick.TickDuration, 3276 },
        { "half a tick", Tick.HalfTickDuration, 1638 },
    };

    [Theory, MemberData(nameof(Raws))]
    public void Fixed_point_operations_have_known_raw_results(string what, NFloat result, long raw) =>
        Assert.True(raw == result.RawIntRepresentation, $"{what}: {result.RawIntRepresentation} instead of {raw}");

    [Fact]
    public void Only_subtraction_division_by_zero_and_negative_roots_fail()
    {
        Assert.Equal("Arithmetic operation resulted in an overflow.",
            Assert.Throws<OverflowException>(() => Lowest - NFloat.Epsilon).Message);
        Assert.Throws<DivideByZeroException>(() => NFloat.One / NFloat.Zero);
        Assert.Throws<InvalidOperationException>(() => MathNFloat.Sqrt(-NFloat.Epsilon));
    }

    [Fact]
    public void Fixed_point_numbers_convert_to_integers_floats_and_hashes()
    {
        Assert.Equal(-1L, (long)(NFloat)(-1.5f));
        Assert.Equal(1.52587890625e-05f, (float)NFloat.Epsilon);
        Assert.Equal((65536, 65535), (NFloat.One.GetHashCode(), (-NFloat.One).GetHashCode()));
        Assert.Equal(
            (2, 4, -1, 1),
            (MathNFloat.ToInt(2.5f), MathNFloat.ToInt(3.5f), MathNFloat.FloorToInt(-0.5f), MathNFloat.CeilingToInt(0.25f)));
    }

    [Theory]
    [InlineData(0L, new[] { 0, 4232237, 178803790 }, new[] { 0, 8, 5, 6, 6 })]
    [InlineData(42L, new[] { 16159453, -1281479697, -340305902 }, new[] { 6, 9, 7, 8, 9 })]
    [InlineData(-1L, new[] { -384749, 1159716813, 906991427 }, null)]
    public void Seed_determines_the_random_numbers(long seed, int[] numbers, int[]? belowTen)
    {
        var random = new SimpleRandom(seed);
        Assert.Equal(numbers, new[] { random.nextInt(), random.nextInt(), random.nextInt() });
        if (belowTen == null)
            return;
        random = new SimpleRandom(seed);
        Assert.Equal(belowTen, Enumerable.Range(0, 5).Select(_ => random.nextInt(10)));
    }

    [Fact]
    public void Ranges_picks_and_shuffles_draw_a_known_number_of_random_values()
    {
        var random = new SimpleRandom(42);
        Assert.Equal(new[] { 0, 11, 14 }, new[] { random.nextInt(16), random.nextInt(16), random.nextInt(16) });
        Assert.Equal(30687, new SimpleRandom(42).Range(NFloat.Zero, NFloat.One).RawIntRepresentation);

        random = new SimpleRandom(0);
        Assert.Equal(new long[] { 0, 64, 2720 }, Enumerable.Range(0, 3).Select(_ => random.nextFloat().RawIntRepresentation));

        var provider = new RandomnessProvider(7);
        var twin = new SimpleRandom(7);
        Assert.Equal(5, provider.Range(5, 5));
        Assert.Equal("only", provider.GetRandom(["only"]));
        Assert.Null(provider.GetRandom<string>([]));
        var cards = new List<string> { "a", "b", "c" };
        provider.Shuffle(cards);
        Assert.Equal("c", cards[2]);
        Assert.Equal(twin.nextInt(2) == 0 ? "a" : "b", cards[0]);
        twin.nextInt(1);
        Assert.Equal(twin.nextInt(1000), provider.Range(0, 1000));
        Assert.Equal("n must be positive", Assert.Throws<ArgumentException>(() => provider.Range(2, 1)).Message);
    }

    [Theory, InlineData("", 0), InlineData("a", 97), InlineData("ab", 3105), InlineData("abc", 96354)]
    public void The_battle_id_seeds_every_generator(string id, int seed) => Assert.Equal(seed, RandomnessProvider.SeedFor(id));
}
