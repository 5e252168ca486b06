using System.Globalization;

namespace Gloamcraft.Models;

/// <summary>What a player did, as a social network tells it. One object serves one publication.</summary>
public class OpenGraphAction(string actionName)
{
    public Dictionary<string, string> Parameters { get; } = [];

    public void AddParameter(string name, object value) =>
        Parameters[name] = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    public override string ToString() => actionName;
}
