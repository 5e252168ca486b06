namespace Gloamcraft.Battle;

/// <summary>Information about a successful cast for the state dump.</summary>
[ShouldBeSerialized]
public sealed partial class SpellCastData
{
    [Streamed] public string? SpellType;
    [Streamed] public string? Time;
    [Streamed] public string? Owner;
}
