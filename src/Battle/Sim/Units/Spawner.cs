/*
 * Counts time in OnAct and asks the controller for a new unit whenever the progress exceeds
 * SpawnRate. SpawnProgress decides when to spawn, while TimePassedSinceLastSpawn only reports the
 * time since the last one. SpawnUnits can also be called directly, which leaves the progress and
 * SpawnCount unchanged.
 */
namespace Gloamcraft.Battle;

/// <summary>Spawns units of one type at a constant rate.</summary>
public sealed partial class Spawner : ViewableBattleObject
{
    public static readonly NFloat SpawnerTrigger = 1.56f;
    public static readonly NFloat SpawnerFadeOut = 0.3f;

    /// <summary>The time in seconds between two spawns.</summary>
    public NFloat SpawnRate { get; set; }

    public NFloat TimePassedSinceLastSpawn { get; set; }
    public NFloat SpawnProgress { get; set; }
    public UnitType TypeToSpawn { get; set; }
    public int SpawnCount { get; set; }
    public bool DisableSpawning { get; set; }

    public Spawner(UnitType typeToSpawn)
    {
        TypeToSpawn = typeToSpawn;
        SpawnProgress = SpawnRate - SpawnerTrigger - SpawnerFadeOut;
        templatePath = SpawnerFolder;
        name = "Spawner";
    }

    public void SetSpawnProgress(NFloat progress) => SpawnProgress = progress;

    public void SpawnUnits() => controller!.SpawnCreep(TypeToSpawn, Owner, Position, null, this);

    protected override void OnAct(NFloat dT)
    {
        base.OnAct(dT);
        TimePassedSinceLastSpawn += dT;
        // Disabling freezes the progress instead of clearing it, so spawning resumes where it
        // stopped. The time since the last spawn keeps running.
        if (!DisableSpawning)
            SpawnProgress += dT;
        if (SpawnProgress <= SpawnRate)
            return;
        TimePassedSinceLastSpawn = NFloat.Zero;
        // Subtracting keeps the surplus and so the average rate: at a rate of 5, a progress of 5.1
        // becomes 0.1, not 0. At most one spawn happens per call, and any further surplus waits
        // for the next.
        SpawnProgress -= SpawnRate;
        SpawnCount++;
        SpawnUnits();
    }
}

public sealed class SpawnerSlot(NVector2 position)
{
    public readonly NVector2 Position = position;
}

/// <summary>One group of units that a spell places on the field.</summary>
public struct SpawnInfo(UnitType unitToSpawn, NVector2 position, LevelInfo level, int count)
{
    public UnitType UnitToSpawn = unitToSpawn;
    public NVector2 Position = position;
    public LevelInfo Level = level;
    public int Count = count;
}
