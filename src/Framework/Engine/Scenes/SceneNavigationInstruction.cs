namespace Gloamcraft.Framework;

public enum InstructionType
{
    GoToTab = 0,
    FocusOnObject = 1,
    GoToSubscreen = 2,
    OpenPopup = 3,
    None = 4,
}

/// <summary>What a newly loaded scene is asked to show first.</summary>
public class SceneNavigationInstruction
{
    /// <summary>No particular tab.</summary>
    public const int DefaultTabIndex = int.MaxValue;

    public const string Subtab = "subtab";

    public SceneNavigationInstruction(InstructionType type, int id, params KeyValuePair<string, object>[]? additionData)
    {
        SceneInstructionType = type;
        SceneInstructionId = id;
        foreach (var (key, value) in additionData ?? [])
            AddAdditionData(key, value);
    }

    public InstructionType SceneInstructionType { get; set; }

    /// <summary>The target; for a tab its index.</summary>
    public int SceneInstructionId { get; set; }

    public Dictionary<string, object>? AdditionData { get; set; }

    public void AddAdditionData(string key, object value) => (AdditionData ??= []).Add(key, value);
}
