namespace Gloamcraft.Battle;

/// <summary>
/// Lets something happen once every given number of ticks. Nothing advances the tick counter, because it is static and would
/// connect battles that run side by side. A regulator that is not ready immediately therefore never becomes ready.
/// </summary>
public sealed class Regulator
{
    private const float RealTimeTick = 0.025f;
    private const float GameTimeTick = 0.0166f;

    private static long ticksElapsed;

    private int numberOfTicksToBlock;
    private long nextUpdateTick;

    public Regulator(int numberOfTicksToBlock, bool shouldBeReadyImmediately) =>
        SetNumberOfTicksToBlock(numberOfTicksToBlock, shouldBeReadyImmediately);

    public static long TicksElapsed => ticksElapsed;

    /// <summary>Reading true starts the next blocking period.</summary>
    public bool IsReady
    {
        get
        {
            if (ticksElapsed < nextUpdateTick)
                return false;
            nextUpdateTick = ticksElapsed + numberOfTicksToBlock;
            return true;
        }
    }

    public static void Tick() => ticksElapsed++;

    public static Regulator BlockOnNumberOfTicks(int numberOfTicksToBlock, bool shouldBeReadyImmediately) =>
        new(numberOfTicksToBlock, shouldBeReadyImmediately);

    public static Regulator OncePerFixedUpdateRegulator(bool shouldBeReadyImmediately) => new(1, shouldBeReadyImmediately);

    /// <summary>Rounds up, unlike <see cref="SetNumberOfSecondsToBlock"/>.</summary>
    public static Regulator BlockOnNumberOfSeconds(float seconds, bool shouldBeReadyImmediately, bool areRealTimeSeconds) =>
        new((int)MathF.Ceiling(seconds / TickLength(areRealTimeSeconds)), shouldBeReadyImmediately);

    public void SetNumberOfTicksToBlock(int numberOfTicksToBlock, bool shouldBeReadyImmediately)
    {
        if (numberOfTicksToBlock < 1)
            throw new ArgumentOutOfRangeException(nameof(numberOfTicksToBlock), "Must be a positive value.");
        this.numberOfTicksToBlock = numberOfTicksToBlock;
        nextUpdateTick = shouldBeReadyImmediately ? ticksElapsed : ticksElapsed + numberOfTicksToBlock;
    }

    public void SetNumberOfSecondsToBlock(float seconds, bool shouldBeReadyImmediately, bool areRealTimeSeconds) =>
        SetNumberOfTicksToBlock((int)(seconds / TickLength(areRealTimeSeconds)), shouldBeReadyImmediately);

    public bool ExecuteIfReady(Action action)
    {
        if (!IsReady)
            return false;
        action();
        return true;
    }

    private static float TickLength(bool areRealTimeSeconds) => areRealTimeSeconds ? RealTimeTick : GameTimeTick;
}
