using Gloamcraft.Battle;

namespace Gloamcraft.Server.Tests;

/// <summary>A game without records, in which all settings have their defaults.</summary>
internal sealed class NoMechanics : SettingsProvider
{
    public override T? GetSettings<T>(string path) where T : class => null;
}
