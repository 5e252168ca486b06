namespace Gloamcraft.Battle;

/// <summary>The base of every game-mechanics record.</summary>
public abstract class BaseMechanicsSettings;

/// <summary>
/// A record that a battle, the validator or another peer needs. It has a class id and can be written to a stream.
/// </summary>
[ShouldBeSerializedForBattleValidator]
public partial class SerializableSettings : BaseMechanicsSettings
{
    [Streamed] private string? originalPath;

    /// <summary>The path under which the record was stored in its bundle.</summary>
    public string? OriginalPath { get => originalPath; set => originalPath = value; }
}
