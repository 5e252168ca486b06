namespace Gloamcraft.Framework;

public enum InstructionType
{
    GoToTab = 0,
    FocusOnObject = 1,
    GoToSubscreen = 2,
    OpenPopup = 3,
    None = 4,
}

/// <summary>Tells a newly loaded scene what to show first.</summary>
public class SceneNavigationInstruction
{
    /// <summary>Means that no particular tab is requested.</summary>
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

    /// <summary>The id of the target, or the index of a tab.</summary>
    public int SceneInstructionId { get; set; }

    public Dictionary<string, object>? AdditionData { get; set; }

    public void AddAdditionData(string key, object value) => (AdditionData ??= []).Add(key, value);
}
