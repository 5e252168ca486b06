namespace Gloamcraft.Client;

/// <summary>The running battle: its simulation, its time and its views.</summary>
public static partial class BattleMaster
{
    [Shell] public static bool IsPaused => false;
}
