using System.Globalization;

namespace Gloamcraft.Models;

/// <summary>An action of the player that is published on a social network. Use a new object for each publication.</summary>
public class OpenGraphAction(string actionName)
{
    public Dictionary<string, string> Parameters { get; } = [];

    public void AddParameter(string name, object value) =>
        Parameters[name] = Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    public override string ToString() => actionName;
}
