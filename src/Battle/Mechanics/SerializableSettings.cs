namespace Gloamcraft.Battle;

/// <summary>The base of every game-mechanics record.</summary>
public abstract class BaseMechanicsSettings;

/// <summary>A record that the battle, the validator or a peer needs: it has a class id and a stream form.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class SerializableSettings : BaseMechanicsSettings
{
    [Streamed] private string? originalPath;

    /// <summary>The path under which the record was packed.</summary>
    public string? OriginalPath { get => originalPath; set => originalPath = value; }
}
